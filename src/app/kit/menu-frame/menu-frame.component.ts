import { NgTemplateOutlet } from '@angular/common';
import { afterNextRender, Component, computed, ElementRef, inject, input, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonMenu } from '@ionic/angular/ion-menu';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonSplitPane } from '@ionic/angular/ion-split-pane';
import { addIcons } from 'ionicons';
import { chevronDownCircle, chevronForwardCircle } from 'ionicons/icons';
import { Arrivals } from '../../core/ui/arrivals';
import { AvatarComponent } from '../avatar/avatar.component';

/** A row of a menu: a page that it opens, or a group of such rows. Titles have to be unique. */
export type MenuEntry =
  | { title: string; url: string; ionIcon: string; children?: undefined }
  | { title: string; children: readonly MenuEntry[] };

let frames = 0;

/** A side menu beside the pages that it opens. On a phone, it slides in over them. */
@Component({
  selector: 'app-menu-frame',
  imports: [AvatarComponent, IonContent, IonIcon, IonMenu, IonRouterOutlet, IonSplitPane, NgTemplateOutlet],
  templateUrl: './menu-frame.component.html',
  styleUrl: './menu-frame.component.scss',
})
export class MenuFrameComponent {
  protected readonly arrivals = inject(Arrivals);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  readonly entries = input.required<readonly MenuEntry[]>();
  /** The title of the entry where the user started, for a thin mark. The open page's entry is highlighted anyway. */
  readonly selected = input('');
  readonly userName = input('');
  readonly photo = input('');
  readonly initials = input('');

  private readonly menu = viewChild.required(IonMenu);

  /** Unique, because there are two menus for a moment when one replaces the other. */
  protected readonly contentId = `menu-content-${++frames}`;
  protected readonly openGroup = signal('');
  /** Whether a page was chosen since the menu began to open. */
  protected hasChosen = false;
  private readonly openPage = computed(() => this.arrivals.url().replace(/[?#].*/, ''));

  constructor() {
    addIcons({ chevronDownCircle, chevronForwardCircle });
    // A menu button on a page above would open the menu out of sight, and scrolling would stop working.
    // A binding can't prevent that, because a page out of view is not redrawn.
    afterNextRender(() => {
      const page = this.host.nativeElement.parentElement!;
      page.addEventListener('ionViewDidLeave', () => (this.menu().disabled = true));
      page.addEventListener('ionViewWillEnter', () => (this.menu().disabled = false));
    });
  }

  protected open(url: string): void {
    this.hasChosen = true;
    this.close();
    void this.arrivals.open(url, undefined, 'root');
  }

  protected close(): void {
    void this.menu().close();
  }

  protected toggle({ title }: MenuEntry): void {
    this.openGroup.update((open) => (open === title ? '' : title));
  }

  /** Whether the open page is the entry's, or one of its children's. */
  protected isActive(entry: MenuEntry): boolean {
    return entry.children ? entry.children.some((child) => this.isActive(child)) : entry.url === this.openPage();
  }
}
