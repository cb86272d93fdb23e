/** One request to a back end: its address, how it travels, and what the user sees meanwhile. */
export interface HttpServiceConfig {
  /** Appended to the base address of the family. May contain placeholders, such as "{userOid}". */
  readonly url: string;
  readonly reqType: 'get' | 'post' | 'patch' | 'put' | 'delete';
  /** The family of back ends. The default is the legacy one. */
  readonly serviceType?: ServiceType;
  /** "plain" sends the request unchanged; "url_params" adds that of a GET to the path. Default: the legacy envelope. */
  readonly reqWrapper?: 'plain' | 'url_params';

  /** Shows the loader until there is an answer. */
  readonly isloading?: boolean;
  readonly loadingMessage: string;
  /** For requests that the app sends by itself: no loader, and no message if there is no answer. */
  readonly quiet?: boolean;
  /** The message if no answer comes, for requests that may do something twice if they are repeated. */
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

  /** Added to the end of the path, except for POST. */
  readonly appendPathVar?: string;
  /** Sent in addition to the family's headers, unless empty. */
  readonly appendRequestHeaders?: Readonly<Record<string, string | undefined>>;

  readonly gaEvent?: { readonly category: string; readonly action: string };
  /** The file of the canned reply, if it isn't named after the entry. */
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
