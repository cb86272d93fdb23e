import { RepRequirement } from '../../documents/rep-requirement';

export interface RequirementGroup {
  /** The key of the group's name. */
  head: string;
  rows: readonly RepRequirement[];
  /** Whether the rows are background checks instead of documents. */
  areChecks: boolean;
}

const isNsor = ({ backgroundCheckType }: RepRequirement) => backgroundCheckType === 'NSOR';

/** Groups a representative's requirements by kind, and leaves out empty groups. */
export function requirementGroups(requirements: readonly RepRequirement[]): RequirementGroup[] {
  const documents = requirements.filter((requirement) => !isNsor(requirement));
  const checks = requirements.filter((requirement) => isNsor(requirement) && requirement.backgroundCheckDoc);
  const groups = [
    { head: 'repDetails.label.required', rows: documents.filter(({ requiredDoc }) => requiredDoc === 'true') },
    { head: 'repDetails.label.optional', rows: documents.filter(({ requiredDoc }) => requiredDoc === 'false') },
  ].map((group) => ({ ...group, areChecks: false }));
  // Only checks that have begun are listed, but the group shows even if none has.
  const begun = { head: 'nsorMonitoringService.label.title', rows: checks.filter(({ docStatus }) => docStatus) };
  return [...groups.filter(({ rows }) => rows.length), ...(checks.length ? [{ ...begun, areChecks: true }] : [])];
}
