/** A statement that the buyer must accept before paying. */
export interface Statement {
  /** HTML. */
  text: string;
  /** The text key of the error shown while it isn't accepted. */
  advice: string;
}

const advice = (n: number) => `registration.errorMessage.disclaimerRegistrationCharge${n}`;

/** The key of the text that holds the statements, and the number of each statement's error message. */
const membership = { key: 'membership_package_acknowledgements', advice: [1, 2, 3, 4] };
const course = { key: 'extras_course_purchase_acknowledgements', advice: [1] };
const variants: Readonly<Record<string, typeof membership>> = {
  cbcAddonService: { key: 'bgo_cbc_purchase_acknowledgement', advice: [1] },
  'courses-list': course,
  account: course,
  myCredentialingService: { key: 'mcs_package_acknowledgements', advice: [1, 3, 4] },
};

export function statementsOf(origin: string | null, getValue: (key: string) => string): Statement[] {
  const variant = variants[origin ?? ''] ?? membership;
  const texts = JSON.parse(getValue(variant.key)) as string[];
  return texts.map((text, i) => ({ text, advice: advice(variant.advice[i]!) }));
}
