import { Service } from '@angular/core';

@Service()
export class LocalizationService {
  getValue(key: string, _parameters?: object | null): string {
    return key;
  }
}
