import { inject, Service } from '@angular/core';
import { environment } from '../../../environments/environment';
import { AUTH_LOGIN_SERVICES_CONFIG } from '../../core/catalogue/auth-login-services-config';
import { HttpController } from '../../core/http/http-controller';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';

interface Tokens {
  access_token: string;
  refresh_token: string;
}

export interface Credentials {
  /** The login e-mail. */
  userId: string;
  /** The same e-mail. Both `username` and `password` are already encoded for the request. */
  username: string;
  password: string;
}

/** Exchanges a password for the tokens that all other requests need. */
@Service()
export class PasswordGrant {
  private readonly http = inject(HttpService);
  private readonly controller = inject(HttpController);
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);

  /** After 'answered', the tokens are set. The failure of a refusal is a code like "SSOP_001", or empty. */
  async request({ userId, username, password }: Credentials, showLoading: boolean): Promise<CallResult<Tokens>> {
    const { mobileSSOClientId, mobileSSOClientSecret } = environment;
    const body =
      `username=${username}&password=${password}&returnContentType=json&grant_type=password` +
      `&client_id=${mobileSSOClientId}&client_secret=${mobileSSOClientSecret}`;
    const answer = await this.http.call<Tokens>(
      { ...AUTH_LOGIN_SERVICES_CONFIG.INVOKE_SSO_TOKEN_AUTH, isloading: showLoading },
      body,
    );
    if (answer.end === 'answered') {
      // Remove everything of the user who was signed in before.
      this.profiles.endSession();
      const { access_token, refresh_token } = answer.value;
      this.controller.headerTokenDetails = { access_token, subject: userId, refresh_token };
      this.storage.setItems([
        { key: 'user_id', value: userId },
        { key: 'refresh_token', value: refresh_token },
      ]);
      await this.storage.setItem('user_access_token', access_token);
    }
    return answer;
  }
}
