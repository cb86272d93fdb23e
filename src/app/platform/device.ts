import { Service } from '@angular/core';

/** The phone itself. Its facts are loaded before the first screen, so reading them never waits. */
@Service()
export class Device {
  readonly os: 'ios' | 'android' = 'ios';
  readonly id: string | undefined = undefined;
  readonly model: string = '';
  readonly osVersion: string = '';

  async load(): Promise<void> {
    // to come
  }
}
