import { Service } from '@angular/core';

@Service()
export class CommonService {
  /** A record as query text, every name and value encoded. */
  updateObjectToURl(record: object): string {
    return Object.entries(record)
      .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
      .join('&');
  }

  /** Between two instants in milliseconds; may have a fraction. */
  getDifferenceSeconds(start: number, end: number): number {
    return (end - start) / 1000;
  }
}
