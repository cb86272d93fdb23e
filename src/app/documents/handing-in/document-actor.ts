/** What the form holds about a document, by the server's names. */
export type DocumentEntries = Record<string, string | number | true>;

export interface SaveDocumentMetadataRequest {
  templateOid: string;
  docDefOid: string;
  /** What the form holds stands in it too. */
  documentDetail: {
    userOid: string;
    vendorOid: string;
    name: string;
    oid?: string | null;
    docVerificationStatusCode?: string;
  };
  /** The stored file. Those of a dose series stand in the order of the doses, between commas. */
  docMongoKey: string;
  docSeriesType?: string;
  /** How many doses the series has. */
  attachmentCount?: string;
  renewableDocument?: true;
  parentDocOid?: string | null;
  /** The hospital in whose name it is saved. */
  customerOid?: string;
}

export interface SaveBadgePhotoRequest {
  docDefOid: string;
  vendorOid: string;
  docMongoKey: string;
  badgePhotoHeight: number;
  badgePhotoWidth: number;
  badgePhotoLeftPosition: 0;
  badgePhotoTopPosition: 0;
  oid?: string | null;
  renewableDocument?: true;
  parentDocOid?: string | null;
}

/**
 * In whose name a document is handed in, and all that this changes. The pages for pictures and for the form have one
 * each, and give it to what they are made of.
 */
export interface DocumentActor {
  /** Whose document it is. Asked anew for every step, as the profile that it may come from changes on the way. */
  owner(): { userOid: string; vendorOid: string };
  /** The address that the user has signed in with. */
  userId(): string;
  /** What the requirement goes by. Its `oid` is the stored document, which gives way to the new one. */
  requirement(): { templateOid: string; docDefOid: string; name: string; oid?: string | null };

  /** Whether an amount of nothing is saved too, as it was typed. */
  readonly savesZero: boolean;
  /** Adds what only the saves of this actor carry. */
  complete(request: SaveDocumentMetadataRequest): SaveDocumentMetadataRequest;
  completePhoto(request: SaveBadgePhotoRequest): SaveBadgePhotoRequest;

  /** Asks the user what else has to be known before a document is handed in; false when they leave that. */
  confirm(entries: DocumentEntries): Promise<boolean>;
  /** Leads on after a save, while the user is still on the page. It knows the document's `oid` if the server has told it. */
  leave(after: 'document' | 'photo', oid?: string): Promise<unknown>;
  /** Opens the stored file. */
  openFile(docMongoKey: string): Promise<void>;

  /** Tells analytics what it is to know of this actor. */
  track(event: string, parameters?: object): void;
  /**
   * The same of a document that is about to be saved; the key is that of its new file alone. What the form holds, such
   * as somebody's vaccinations, is nothing for analytics.
   */
  trackSave(request: SaveDocumentMetadataRequest, documentMongoKey: string): void;
}
