import { RepRequirement } from '../../documents/rep-requirement';

export interface RequirementGroup {
  /** The key of its name. */
  head: string;
  rows: readonly RepRequirement[];
  /** They are no documents, but checks of the representative's background. */
  areChecks: boolean;
}

const isNsor = ({ backgroundCheckType }: RepRequirement) => backgroundCheckType === 'NSOR';

/** A representative's requirements by kind. A kind without any has no group. */
export function requirementGroups(requirements: readonly RepRequirement[]): RequirementGroup[] {
  const documents = requirements.filter((requirement) => !isNsor(requirement));
  const checks = requirements.filter((requirement) => isNsor(requirement) && requirement.backgroundCheckDoc);
  const groups = [
    { head: 'repDetails.label.required', rows: documents.filter(({ requiredDoc }) => requiredDoc === 'true') },
    { head: 'repDetails.label.optional', rows: documents.filter(({ requiredDoc }) => requiredDoc === 'false') },
  ].map((group) => ({ ...group, areChecks: false }));
  // Only those that have begun are shown, but the service is there.
  const begun = { head: 'nsorMonitoringService.label.title', rows: checks.filter(({ docStatus }) => docStatus) };
  return [...groups.filter(({ rows }) => rows.length), ...(checks.length ? [{ ...begun, areChecks: true }] : [])];
}
