import { offlineMessage } from '../../core/http/failures';
import { UiHelperService } from '../../core/ui/ui-helper.service';

/** For what must not get lost on its way. Without a signal the user is told. */
export function hasSignal(ui: UiHelperService): boolean {
  const isConnected = ui.isNetworkConnected();
  if (!isConnected) ui.showAlert(offlineMessage);
  return isConnected;
}
