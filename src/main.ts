import { bootstrapApplication } from '@angular/platform-browser';
import { appConfig } from './app/app.config';
import { onPhone } from './app/platform/on-phone';
import { AppComponent } from './app/shell/app.component';

// An iPhone that is short of memory ends the hidden page, and later loads its last address again. That page would send
// its requests before the session has been read.
if (onPhone()) history.replaceState(null, '', '/');

bootstrapApplication(AppComponent, appConfig).catch((error: unknown) => console.error(error));
