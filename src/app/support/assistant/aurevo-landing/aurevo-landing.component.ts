/*
 * Shows a greeting with suggested questions inside the assistant's frame, and opens the chat with
 * the question that the user picks or types. It sends nothing to the agent itself: the question
 * travels with the navigation, and the chat page asks it on arrival.
 */
import { Component, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { documentTextOutline, footstepsOutline, searchOutline, shieldCheckmarkOutline } from 'ionicons/icons';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { Arrivals } from '../../../core/ui/arrivals';
import { AssistantFrameComponent } from '../assistant-frame/assistant-frame.component';
import { FirstQuestion } from '../first-question';

/** Greets the representative and offers questions to begin with. */
@Component({
  selector: 'app-talmor-aurevo-ai',
  imports: [AssistantFrameComponent, IonIcon],
  templateUrl: './aurevo-landing.component.html',
  styleUrl: './aurevo-landing.component.scss',
})
export class AurevoLandingComponent {
  private readonly arrivals = inject(Arrivals);

  protected readonly userMessage = signal('');
  /**
   * `||` also replaces an empty first name, which `??` would keep. The name is read once, when the
   * page is created.
   */
  protected readonly userFname = inject(LoginProfileService).getLoginUserProfile().firstName || 'there';
  protected readonly welcomePrompts = [
    {
      label: 'Compliance Status',
      icon: 'shield-checkmark-outline',
      question: 'What is my compliance status for my registered health systems?',
    },
    {
      label: 'Background Checks',
      icon: 'search-outline',
      question: 'What is the status of my criminal background check requirement?',
    },
    { label: 'Rejected Document', icon: 'document-text-outline', question: 'Why was my document rejected?' },
    {
      label: 'Next Steps',
      icon: 'footsteps-outline',
      question: 'How do I fulfill my outstanding document requirements?',
    },
  ];

  constructor() {
    // Ionicons also registers each icon under its name with hyphens, so `footstepsOutline` is
    // found as 'footsteps-outline'. A prompt with a new icon needs it in this list too.
    addIcons({ documentTextOutline, footstepsOutline, searchOutline, shieldCheckmarkOutline });
  }

  protected navigateToChat(userPrompt: string, type: FirstQuestion['type']): void {
    // `satisfies` lets the compiler check the record against the type that the chat expects,
    // without changing the value.
    void this.arrivals.open('/talmor-aurevo-ai/chat', { userPrompt, type } satisfies FirstQuestion);
  }
}
