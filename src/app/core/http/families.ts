import { environment } from '../../../environments/environment';
import { HttpServiceConfig } from '../catalogue/http-service-config';

/** What the back ends of one kind have in common. */
interface Family {
  name: string;
  /** The path of a request follows directly. */
  base: string;
  /** Answers plain JSON, and a refusal as `ProblemDetails`. */
  isJson: boolean;
  /** Wants to know the user and the phone by headers of their own. */
  namesUser: boolean;
  /** Wants to hear that a request is JSON, also one without a body. */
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

/** The legacy one for an entry that names none. */
export function familyOf({ serviceType }: HttpServiceConfig): Family {
  return families.find(({ name }) => name === serviceType?.toLowerCase()) ?? legacy;
}
