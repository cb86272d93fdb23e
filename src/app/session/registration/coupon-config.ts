/** The coupon for companies of a special kind, and what a company is asked to find out whether it is one. */
export interface CouponConfig {
  id: string;
  providerOid: string;
  couponType: string;
  couponId: string;
  questions: { questionId: string; question: string }[];
}

/** What the server says of the user's company. */
export interface UserCouponDetails {
  accountCount?: number;
  /** "Non-Traditional" where the questions are to be answered. */
  userType?: string;
  /** May hold markup. */
  companyName: string;
  couponConfigDetails: CouponConfig;
}

/** What the page with the questions is handed. */
export interface QuestionnaireArrival {
  nonTraditionalConfiguration: CouponConfig & { companyName: string };
  /** The health system to register with. */
  selectedAccount: { oid: string; companyName: string; repOid?: string };
  isFrom: 'unPaidWelcomePage' | 'selectedIDNSList';
}

/** The same for the company's own coupon. */
export function questionnaireRecords({ couponConfigDetails, companyName }: UserCouponDetails): QuestionnaireArrival {
  return {
    nonTraditionalConfiguration: { ...couponConfigDetails, companyName },
    selectedAccount: { companyName, oid: couponConfigDetails.providerOid },
    isFrom: 'unPaidWelcomePage',
  };
}

/** As parameters of an event, which has no room for a list. */
export function couponConfigParams({ questions, ...config }: Partial<CouponConfig>): object {
  const ids = (questions ?? []).map(({ questionId }) => `questionId:${questionId}`);
  const asked = Object.fromEntries(ids.map((id, i) => [`question_${i}`, id]));
  return { ...config, ...asked };
}
