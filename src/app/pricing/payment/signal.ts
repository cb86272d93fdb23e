import { offlineMessage } from '../../core/http/failures';
import { UiHelperService } from '../../core/ui/ui-helper.service';

/** Ask this before a request that must not get lost. Without a signal, it tells the user. */
export function hasSignal(ui: UiHelperService): boolean {
  const isConnected = ui.isNetworkConnected();
  if (!isConnected) ui.showAlert(offlineMessage);
  return isConnected;
}
