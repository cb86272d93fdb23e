import { Service } from '@angular/core';

@Service()
export class AnalyticsService {
  trackRequestEvent(_name: string, _parameters?: object): void {
    // to come
  }
  trackSuccessEvent(_name: string, _parameters?: object): void {
    // to come
  }
  trackPageView(_screenName: string): void {
    // to come
  }
}
