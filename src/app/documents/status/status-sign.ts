import { WithDocStatus } from '../requirement';
import { requirementStyles } from './status-styles';

/** The icon of a status: a coloured icon, or an image. */
export type StatusSign = { tooltip: string } & ({ icon: string; color: string } | { image: string });

const images = 'assets/img/doc_icon/renewal_doc';
const renewalSigns = new Map<string | undefined, StatusSign>([
  [
    'Unverified',
    {
      image: `${images}/renewal_unverified.svg`,
      tooltip: 'Renewal document has been uploaded and is being reviewed',
    },
  ],
  ['Rejected', { image: `${images}/renewal_rejected.svg`, tooltip: 'Renewal document has been rejected' }],
]);

/** Returns undefined for an unknown status. If there is a renewal, its status is shown instead of the record's own. */
export function statusSign({ docStatus, inGracePeriod, renewalDocSummary }: WithDocStatus): StatusSign | undefined {
  if (renewalDocSummary) return renewalSigns.get(renewalDocSummary.docStatus);
  const style = requirementStyles[docStatus ?? ''];
  if (!style) return undefined;
  const { icon, tooltip = '' } = style;
  return { icon, tooltip, color: inGracePeriod ? 'talmor-orange' : style.class };
}
