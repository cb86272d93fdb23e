import { Service } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Device as Phone } from '@capacitor/device';
import { onPhone, standInSetting } from './on-phone';

/** The phone itself. The app's start loads its facts before anybody asks for them, so reading them never waits. */
@Service()
export class Device {
  readonly os = (onPhone() ? Capacitor.getPlatform() : standInSetting('os')) === 'android' ? 'android' : 'ios';
  readonly osName = this.os === 'ios' ? 'iOS' : 'Android';
  /** Where an order or a background check comes from, as their back ends are told. */
  readonly source = `mobile_${this.osName}`;
  id: string | undefined;
  model = '';
  osVersion = '';

  /** A fact that the phone doesn't tell stays empty; the app starts without it. */
  async load(): Promise<void> {
    const [id, info] = await Promise.allSettled([Phone.getId(), Phone.getInfo()]);
    if (id.status === 'fulfilled') this.id = id.value.identifier || undefined;
    if (info.status === 'fulfilled') {
      this.model = info.value.model ?? '';
      this.osVersion = info.value.osVersion ?? '';
    }
  }
}
