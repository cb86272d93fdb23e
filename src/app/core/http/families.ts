import { environment } from '../../../environments/environment';
import { HttpServiceConfig } from '../catalogue/http-service-config';

/** A group of back ends with the same conventions. */
interface Family {
  name: string;
  /** The base address. A request's path is appended without a separator. */
  base: string;
  /** Whether answers are plain JSON, and refusals are `ProblemDetails`. */
  isJson: boolean;
  /** Whether requests need headers that name the user and the phone. */
  namesUser: boolean;
  /** Whether requests need a JSON content type, even without a body. */
  sendsJson: boolean;
}

const family = (name: string, base: string, traits = { isJson: true, namesUser: false, sendsJson: true }): Family => ({
  name,
  base,
  ...traits,
});
const old = { isJson: false, namesUser: true, sendsJson: false };
const legacy = family('legacy', environment.baseUri, old);

const families = [
  family('sso', environment.idpServiceBaseUri, { ...old, namesUser: false }),
  family('kiosk', environment.kioskServiceBaseUri, old),
  family('compliance', environment.complianceBaseUri, { isJson: true, namesUser: true, sendsJson: false }),
  family('messagecenter', environment.messageCenterBaseUri, { isJson: true, namesUser: true, sendsJson: true }),
  family('profile', environment.profileApiBaseUri),
  family('learning', environment.learningBaseUri),
  family('document', environment.documentBaseUri),
  family('order', environment.orderApiBaseUri),
  family('payment', environment.paymentApiBaseUri),
  family('operation', environment.operationApiBaseUri),
  family('common', environment.commonApiBaseUri),
];

/** Returns the legacy family if the entry names none. */
export function familyOf({ serviceType }: HttpServiceConfig): Family {
  return families.find(({ name }) => name === serviceType?.toLowerCase()) ?? legacy;
}
