import { Service } from '@angular/core';
import { CapacitorHttp } from '@capacitor/core';

/** Reads pages of other sites as any visitor would. On a phone, the app's origin doesn't matter (no CORS). */
@Service()
export class OutsidePage {
  /** Resolves with the page's text. Rejects if the site sends an error, or nothing for half a minute. */
  async read(url: string): Promise<string> {
    const limits = { connectTimeout: 30_000, readTimeout: 30_000 };
    const answer = await CapacitorHttp.get({ url, responseType: 'text', ...limits });
    if (answer.status < 200 || answer.status > 299) throw new Error(`The page answered ${answer.status}`);
    return String(answer.data ?? '');
  }
}
