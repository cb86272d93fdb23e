import { Service } from '@angular/core';

@Service()
export class CommonService {
  /** Converts a record to query text, with every name and value encoded. */
  updateObjectToURl(record: object): string {
    return Object.entries(record)
      .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
      .join('&');
  }

  /** Takes two times in milliseconds. The result may have a fraction. */
  getDifferenceSeconds(start: number, end: number): number {
    return (end - start) / 1000;
  }
}
