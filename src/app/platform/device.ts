import { Service } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Device as Phone } from '@capacitor/device';
import { onPhone, standInSetting } from './on-phone';

/** Facts about the phone. They are loaded when the app starts, so reading them never waits. */
@Service()
export class Device {
  readonly os = (onPhone() ? Capacitor.getPlatform() : standInSetting('os')) === 'android' ? 'android' : 'ios';
  readonly osName = this.os === 'ios' ? 'iOS' : 'Android';
  /** The source that back ends expect with an order or a background check. */
  readonly source = `mobile_${this.osName}`;
  id: string | undefined;
  model = '';
  osVersion = '';

  /** Facts that the phone doesn't provide stay empty; the app starts without them. */
  async load(): Promise<void> {
    const [id, info] = await Promise.allSettled([Phone.getId(), Phone.getInfo()]);
    if (id.status === 'fulfilled') this.id = id.value.identifier || undefined;
    if (info.status === 'fulfilled') {
      this.model = info.value.model ?? '';
      this.osVersion = info.value.osVersion ?? '';
    }
  }
}
