import { inject, Service } from '@angular/core';
import { ResponseErrorItem } from '../../core/http/failures';
import { LocalizationService } from '../../core/localization/localization.service';
import { MessageCode, Messages } from '../../core/messages/messages';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../purchase/pricing.service';

/** The account that a representative was refused for, or the same members of a stored visit. */
export interface RefusedAccount {
  customerOid: string;
  customerCompanyName: string;
  vendorRepOid?: string;
}

/** Refusals whose message has a link to the representative's registration. */
const leadsOn = (code: string): code is MessageCode => ['5142', '5132', '5143'].includes(code);
/** Refusals whose message only explains them. */
const isExplained = (code: string): code is MessageCode => ['5096', '5186', 'CM_7039', '3499'].includes(code);

/** Explains why a compliance check refused a representative, and continues the registration if that is missing. */
@Service()
export class RegistrationStatusHelper {
  private readonly messages = inject(Messages);
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  /** Shows the refusal, and opens the next step if the user asks for it there. */
  async showComplianceErrorMessage(error: ResponseErrorItem, account: RefusedAccount): Promise<void> {
    const { errorCode, longMessage: content } = error;
    const { customerCompanyName: customerName, vendorRepOid: repOid } = account;
    if (!isExplained(errorCode) && !(repOid && leadsOn(errorCode))) {
      this.ui.showConfirmAlert({
        header: this.texts.getValue('common.alert'),
        message: content,
        backdropDismiss: false,
        buttons: [this.texts.getValue('common.ok')],
      });
      return;
    }
    const message = { customerName, repOid, content, documentError: documentError(error) };
    const choice = await this.messages.openMessage(errorCode, { message });
    if (!choice?.errorCode || !choice.repOid) return;
    if (choice.errorCode === '5143') {
      await this.arrivals.open('/registration-user-relationship', { selectedAccount: account });
    } else if (['5142', '5132'].includes(choice.errorCode)) {
      const { customerOid, customerCompanyName: companyName } = account;
      const origin = 'registeredAccounts';
      await this.pricing.getRegistrationStatus({ selectedIdns: [], customerOid, companyName, repOid, origin });
    }
  }
}

/** The part of the message about documents, which follows the word "Prevent" and a hyphen. */
function documentError({ errorCode, longMessage }: ResponseErrorItem): string {
  if (!['5096', 'CM_7039'].includes(errorCode)) return '';
  return /prevent.(.*)/is.exec(longMessage)?.[1] ?? '';
}
