/*
 * Sends one question to the agent and returns the answer as an observable. No conversation is kept
 * here: the caller has to remember the `chat_id` of an answer and pass it on with the next
 * question. As usual with HttpClient, the request starts on subscription, and unsubscribing
 * cancels it.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { Observable } from 'rxjs';
import { environment } from '../../../../environments/environment';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { UserProfile } from '../../../core/profile/user-profile';

/**
 * Either field can be missing, and the whole answer can be null, so a caller has to check both
 * levels.
 */
export interface AgentChatResponse {
  /** The id of the conversation, which the agent remembers. */
  chat_id?: string;
  /** Markdown. */
  response?: string;
}

/** The service behind the assistant. It looks up the user's data by itself, with their access token. */
@Service()
export class ChatAgent {
  private readonly http = inject(HttpClient);
  private readonly profiles = inject(LoginProfileService);

  /** An empty `chatId` starts a new conversation. */
  ask(query: string, chatId: string, accessToken: string): Observable<AgentChatResponse | null> {
    const { chatAgentUrl, chatAgentAuthKey } = environment;
    const authorization = `Bearer ${accessToken}`;
    // The profile is read for each question, so a change to it counts from the next one on.
    const body = { query, chat_id: chatId, ...aboutUser(this.profiles.getLoginUserProfile(), authorization) };
    return this.http.post<AgentChatResponse | null>(`${chatAgentUrl}/v2/agent_chat`, body, {
      headers: { Authorization: authorization, authorizationtoken: chatAgentAuthKey },
    });
  }
}

/**
 * Missing fields become empty strings, so `trim` has something to work on. `tool_params` gets
 * trimmed values and `user_data` the original ones: the first name ' Jo ' is sent as 'Jo' in the
 * former and as ' Jo ' in the latter.
 */
function aboutUser(profile: Partial<UserProfile>, authorization: string) {
  const { oid = '', userId = '', vendorOid = '', fein = '', firstName = '', lastName = '', legalName = '' } = profile;
  return {
    tool_params: {
      authorization,
      user_oid: oid.trim(),
      email: userId.trim(),
      vendor_oid: vendorOid.trim(),
      fein: fein.trim(),
      first_name: firstName.trim(),
      last_name: lastName.trim(),
      organization_eid: '',
      time_zone_id: '',
      legal_name: legalName.trim(),
      is_admin_user: false,
    },
    user_data: { user_id: oid, email_id: userId, first_name: firstName, last_name: lastName },
  };
}
