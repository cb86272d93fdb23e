import { Service } from '@angular/core';
import { CapacitorHttp } from '@capacitor/core';
import { onPhone } from './on-phone';

/** Pages of other sites, asked for as any visitor would. A phone gets them whatever origin the app has. */
@Service()
export class OutsidePage {
  /** The page's text. Rejects when there is no answer within half a minute, or none that is a page. */
  async read(url: string): Promise<string> {
    if (!onPhone()) {
      const answer = await fetch(url, { signal: AbortSignal.timeout(limit) });
      if (!answer.ok) throw new Error(`The page answered ${answer.status}`);
      return answer.text();
    }
    const options = { url, responseType: 'text', connectTimeout: limit, readTimeout: limit } as const;
    const answer = await CapacitorHttp.get(options);
    if (answer.status < 200 || answer.status > 299) throw new Error(`The page answered ${answer.status}`);
    return String(answer.data ?? '');
  }
}

const limit = 30_000;
