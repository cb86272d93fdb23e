/** The coupon for companies of a special kind, with the questions that tell whether a company is one of them. */
export interface CouponConfig {
  id: string;
  providerOid: string;
  couponType: string;
  couponId: string;
  questions: { questionId: string; question: string }[];
}

/** What the server knows about the user's company. */
export interface UserCouponDetails {
  accountCount?: number;
  /** "Non-Traditional" if the user has to answer the questions. */
  userType?: string;
  /** May contain HTML. */
  companyName: string;
  couponConfigDetails: CouponConfig;
}

/** Passed to the page with the questions. */
export interface QuestionnaireArrival {
  nonTraditionalConfiguration: CouponConfig & { companyName: string };
  /** The health system to register with. */
  selectedAccount: { oid: string; companyName: string; repOid?: string };
  isFrom: 'unPaidWelcomePage' | 'selectedIDNSList';
}

/** The records for the page with the questions, if the company has a coupon of its own. */
export function questionnaireRecords({ couponConfigDetails, companyName }: UserCouponDetails): QuestionnaireArrival {
  return {
    nonTraditionalConfiguration: { ...couponConfigDetails, companyName },
    selectedAccount: { companyName, oid: couponConfigDetails.providerOid },
    isFrom: 'unPaidWelcomePage',
  };
}

/** Turns a coupon into the parameters of an analytics event, which can't hold a list. */
export function couponConfigParams({ questions, ...config }: Partial<CouponConfig>): object {
  const ids = (questions ?? []).map(({ questionId }) => `questionId:${questionId}`);
  const asked = Object.fromEntries(ids.map((id, i) => [`question_${i}`, id]));
  return { ...config, ...asked };
}
