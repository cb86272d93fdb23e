import { HttpEvent, HttpHeaders, HttpRequest, HttpResponse } from '@angular/common/http';
import { fillDates } from './canned-dates';
import { cannedFiles, emptyAnswer } from './canned-files';

/** Stands in for every server: answers from the files below `assets/mock/`. */
export async function mockBackEnd(request: HttpRequest<unknown>): Promise<HttpEvent<unknown>> {
  const said = `${request.headers.get('Authorization')} ${JSON.stringify(request.body)}`;
  for (const file of cannedFiles(request.method, request.urlWithParams, said)) {
    // For a file that isn't there, an iPhone breaks the request off instead of answering with a 404.
    const found = await fetch(file).catch(() => undefined);
    if (!found?.ok) continue;
    const body = await bodyOf(found, request.responseType);
    return new HttpResponse({ body, headers: new HttpHeaders({ 'Content-Type': found.headers.get('Content-Type')! }) });
  }
  return new HttpResponse({ body: request.responseType === 'blob' ? new Blob([emptyAnswer]) : emptyAnswer });
}

async function bodyOf(file: Response, type: HttpRequest<unknown>['responseType']): Promise<unknown> {
  if (type === 'blob') return file.blob();
  const text = fillDates(await file.text());
  return type === 'json' ? JSON.parse(text) : text;
}
