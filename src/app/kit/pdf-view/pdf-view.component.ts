import { Component, effect, ElementRef, input, output, viewChild, ViewEncapsulation } from '@angular/core';
import type { PDFPageView, PDFViewer } from 'pdfjs-dist/legacy/web/pdf_viewer.mjs';
import { decodeBase64 } from '../../core/http/decode-base64';
import { drawPdf } from './draw-pdf';

/** Shows a PDF with its pages in one column, each fitted to the view and then enlarged by the zoom factor. */
@Component({
  selector: 'app-pdf-view',
  template: '<div #scroller class="scroller"><div #pages></div><div #end class="end"></div></div>',
  styleUrl: './pdf-view.component.scss',
  // The pages aren't made by the template, so scoped styles wouldn't reach them.
  encapsulation: ViewEncapsulation.None,
  host: {
    '(click)': 'handleClick($event)',
    // Comes first when the phone is turned. Later, the browser has scrolled, and the reader's place is lost.
    '(window:resize)': 'fit(zoom())',
  },
})
export class PdfViewComponent {
  /** The document in base64, plain or as a data URL. */
  readonly source = input.required<string>();
  readonly zoom = input(1);

  readonly loaded = output();
  /** The end of the last page has come into view. */
  readonly endReached = output();
  /** The document can't be shown; emits the reason. */
  readonly failed = output<string>();
  /** The user has tapped a link that leads out of the document. Emits its address instead of following it. */
  readonly linkTapped = output<string>();

  private readonly scroller = viewChild.required<ElementRef<HTMLDivElement>>('scroller');
  private readonly pages = viewChild.required<ElementRef<HTMLDivElement>>('pages');
  private readonly end = viewChild.required<ElementRef<HTMLDivElement>>('end');

  private viewer: PDFViewer | undefined;

  constructor() {
    effect((onCleanup) => {
      const replaced = new AbortController();
      onCleanup(() => {
        replaced.abort();
        this.viewer = undefined;
      });
      this.show(this.source(), replaced.signal).catch((error: Error) => {
        if (!replaced.signal.aborted) this.failed.emit(error.message);
      });
    });
    effect(() => this.fit(this.zoom()));
  }

  protected handleClick(tap: Event): void {
    // Links within the document have no target; the viewer follows them itself.
    const link = (tap.target as Element).closest<HTMLAnchorElement>('a[target=_blank]');
    if (!link) return;
    tap.preventDefault();
    this.linkTapped.emit(link.href);
  }

  private async show(source: string, replaced: AbortSignal): Promise<void> {
    const data = decodeBase64(source.slice(source.indexOf(',') + 1));
    const scroller = this.scroller().nativeElement;
    await drawPdf(data, scroller, this.pages().nativeElement, replaced, (viewer) => {
      this.viewer = viewer;
      this.fit(this.zoom());
    });
    this.loaded.emit();

    const size = new ResizeObserver(() => this.fit(this.zoom()));
    size.observe(scroller);
    const end = new IntersectionObserver(
      (changes) => {
        if (changes.some((change) => change.isIntersecting)) this.endReached.emit();
      },
      { root: scroller },
    );
    end.observe(this.end().nativeElement);
    replaced.addEventListener('abort', () => {
      size.disconnect();
      end.disconnect();
    });
  }

  /** Sets the scale, and keeps the reader's place. */
  protected fit(zoom: number): void {
    if (!this.viewer) return;
    const page = this.viewer.getPageView(this.viewer.currentPageNumber - 1) as PDFPageView;
    const { clientWidth, clientHeight } = this.scroller().nativeElement;
    const pageFit = page.scale * Math.min(clientWidth / page.width, clientHeight / page.height);
    // A hidden view has no size yet. The `ResizeObserver` calls this again when it is shown.
    if (pageFit > 0) this.viewer.currentScale = pageFit * zoom;
  }
}
