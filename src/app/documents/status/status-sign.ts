import { WithDocStatus } from '../requirement';
import { requirementStyles } from './status-styles';

/** A status as a small picture: an icon in a colour, or an image. */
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

/** How a record's status is shown. A renewal hides the status of what it renews; an unknown status has no sign. */
export function statusSign({ docStatus, inGracePeriod, renewalDocSummary }: WithDocStatus): StatusSign | undefined {
  if (renewalDocSummary) return renewalSigns.get(renewalDocSummary.docStatus);
  const style = requirementStyles[docStatus ?? ''];
  if (!style) return undefined;
  const { icon, tooltip = '' } = style;
  return { icon, tooltip, color: inGracePeriod ? 'talmor-orange' : style.class };
}
