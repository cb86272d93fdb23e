/** One request to a back end: its address, how it travels, and what the user sees meanwhile. */
export interface HttpServiceConfig {
  /** Follows the base address of the family directly. May hold placeholders, such as "{userOid}". */
  readonly url: string;
  readonly reqType: 'get' | 'post' | 'patch' | 'put' | 'delete';
  /** The family of back ends; the legacy one when absent. */
  readonly serviceType?: ServiceType;
  /** "plain": the request goes unchanged. "url_params": that of a GET ends the path. Absent: the legacy envelope. */
  readonly reqWrapper?: 'plain' | 'url_params';

  /** Shows the loader until there is an answer. */
  readonly isloading?: boolean;
  readonly loadingMessage: string;
  /** Asked by the app of its own accord: there is no loader, and not a word when no answer comes. */
  readonly quiet?: boolean;
  /** What the user reads when no answer comes, where asking again may do something twice. */
  readonly lostMessage?: string;
  /** Milliseconds until the request is given up; see `patience`. */
  readonly timeout?: number;

  /** The member of the answer that is the envelope. */
  readonly apiParentNodeName?: string;
  /** The member of the envelope that holds the payload. */
  readonly responseProperty?: string;
  readonly returnType?: 'xml' | 'json' | 'text' | 'blob' | 'event';
  /** Response headers that become members of the answer. */
  readonly getResponseHeaders?: readonly string[];

  /** Ends the path of every verb but POST. */
  readonly appendPathVar?: string;
  /** Sent beside the headers of the family; an empty one is not. */
  readonly appendRequestHeaders?: Readonly<Record<string, string | undefined>>;

  readonly gaEvent?: { readonly category: string; readonly action: string };
  /** Where the canned reply stands; else it is named after the entry. */
  readonly mockUrl?: string;
}

export type ServiceType =
  | 'sso'
  | 'kiosk'
  | 'compliance'
  | 'messageCenter'
  | 'profile'
  | 'document'
  | 'learning'
  | 'order'
  | 'payment'
  | 'operation'
  | 'common';
