/** The values of a document's form, under the server's names. */
export type DocumentEntries = Record<string, string | number | true>;

export interface SaveDocumentMetadataRequest {
  templateOid: string;
  docDefOid: string;
  /** Also holds the values of the form. */
  documentDetail: {
    userOid: string;
    vendorOid: string;
    name: string;
    oid?: string | null;
    docVerificationStatusCode?: string;
  };
  /** The key of the stored file. A dose series has several, separated by commas, in the order of the doses. */
  docMongoKey: string;
  docSeriesType?: string;
  /** How many doses the series has. */
  attachmentCount?: string;
  renewableDocument?: true;
  parentDocOid?: string | null;
  /** The hospital on whose behalf the document is saved. */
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
 * The user who hands in a document: a representative, or hospital staff on a representative's behalf. The pages for
 * pictures and for the form each have an actor, and pass it to their components.
 */
export interface DocumentActor {
  /** Whose document it is. Call it again for every step, since the profile may change in between. */
  owner(): { userOid: string; vendorOid: string };
  /** The address that the user has signed in with. */
  userId(): string;
  /** The requirement's ids and name. `oid` is the stored document that the new one replaces. */
  requirement(): { templateOid: string; docDefOid: string; name: string; oid?: string | null };

  /** Whether an amount of zero is saved too, as it was typed. */
  readonly savesZero: boolean;
  /** Adds what only this actor's requests contain. */
  complete(request: SaveDocumentMetadataRequest): SaveDocumentMetadataRequest;
  completePhoto(request: SaveBadgePhotoRequest): SaveBadgePhotoRequest;

  /** Asks the user any remaining questions before a document is handed in. Returns false if the user cancels. */
  confirm(entries: DocumentEntries): Promise<boolean>;
  /** Opens the next page after a save, unless the user has left. The server may not send the saved `oid`. */
  leave(after: 'document' | 'photo', oid?: string): Promise<unknown>;
  openFile(docMongoKey: string): Promise<void>;

  /** Reports an event to analytics. Each actor decides which events and parameters to send. */
  track(event: string, parameters?: object): void;
  /**
   * Reports to analytics that a document is about to be saved. `documentMongoKey` is the key of the new file alone. The
   * values of the form, such as a user's vaccinations, must not be sent.
   */
  trackSave(request: SaveDocumentMetadataRequest, documentMongoKey: string): void;
}
