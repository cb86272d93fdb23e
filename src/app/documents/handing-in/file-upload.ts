import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { environment } from '../../../environments/environment';
import { HttpFailure } from '../../core/http/failures';
import { fromJson } from '../../core/http/from-json';
import { CommonProvider } from '../../session/common-provider';

const address = encodeURI(`${environment.baseUri}services/rest/secure/mobile/uploadDocument`);
const patience = 300_000;

/** Uploads files. Documents then refer to them by their keys. */
@Service()
export class FileUpload {
  private readonly http = inject(HttpClient);
  private readonly common = inject(CommonProvider);

  /** Returns the file's key, which is empty if the server sent none, or the failure. */
  async send(file: File, userId: string): Promise<string | HttpFailure> {
    const token = await this.common.getUserAccessToken();
    if (!token) return HttpFailure.lost(address);
    const headers = {
      Authorization: `Bearer ${token}`,
      SubjectIdentifier: userId,
      corvinRequest: '{"CorvinRequest":{"uploadFileId" : ""}}',
    };
    const body = new FormData();
    body.append('file', file);
    try {
      const options = { headers, responseType: 'text', timeout: patience } as const;
      const answer = fromJson(await firstValueFrom(this.http.post(address, body, options))) as Answer;
      return answer?.CorvinResponse?.docMongoKey || '';
    } catch (error) {
      return HttpFailure.from(error as HttpErrorResponse, address);
    }
  }
}

/** If the body isn't JSON, `CorvinResponse` is undefined too. */
type Answer = { CorvinResponse?: { docMongoKey?: string | null } | null } | null;
