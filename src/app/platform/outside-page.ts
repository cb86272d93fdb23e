import { Service } from '@angular/core';
import { CapacitorHttp } from '@capacitor/core';

/** Pages of other sites, asked for as any visitor would. A phone gets them whatever origin the app has. */
@Service()
export class OutsidePage {
  /** The page's text. Rejects when there is no answer within half a minute, or none that is a page. */
  async read(url: string): Promise<string> {
    const limits = { connectTimeout: 30_000, readTimeout: 30_000 };
    const answer = await CapacitorHttp.get({ url, responseType: 'text', ...limits });
    if (answer.status < 200 || answer.status > 299) throw new Error(`The page answered ${answer.status}`);
    return String(answer.data ?? '');
  }
}
