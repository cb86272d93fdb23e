import type { PDFViewer } from 'pdfjs-dist/legacy/web/pdf_viewer.mjs';

/**
 * Adds a document's pages to an element and draws those in view, until `unwanted` aborts. `onLayout` sets the scale
 * before the first page is drawn. Rejects if there is nothing to show.
 */
export async function drawPdf(
  data: Uint8Array,
  scroller: HTMLDivElement,
  pages: HTMLDivElement,
  unwanted: AbortSignal,
  onLayout: (viewer: PDFViewer) => void,
): Promise<void> {
  // The viewer sizes the pages with this function. Without it they would have no height, and seem to be read to the end.
  if (!CSS.supports('width', 'round(down, 1px, 1px)')) {
    throw new Error('To read this document, please update "Android System WebView" in the Google Play Store.');
  }
  const pdf = await import('pdfjs-dist/legacy/build/pdf.mjs');
  // Imported after the library, because the viewer takes the library from the window.
  const { EventBus, LinkTarget, PDFLinkService, PDFViewer } = await import('pdfjs-dist/legacy/web/pdf_viewer.mjs');
  unwanted.throwIfAborted();

  const port = new Worker(new URL('./pdf.worker', import.meta.url), { type: 'module' });
  const worker = pdf.PDFWorker.create({ port });
  const loading = pdf.getDocument({ data, worker });
  unwanted.addEventListener('abort', () => void loading.destroy().finally(() => port.terminate()));
  const content = await loading.promise;
  unwanted.throwIfAborted();

  const eventBus = new EventBus();
  const linkService = new PDFLinkService({
    eventBus,
    externalLinkTarget: LinkTarget.BLANK,
    ignoreDestinationZoom: true,
  });
  // Without a scripting manager, no script in the document ever runs.
  const options = {
    container: scroller,
    viewer: pages,
    eventBus,
    linkService,
    annotationMode: pdf.AnnotationMode.ENABLE,
    annotationEditorMode: pdf.AnnotationEditorType.DISABLE,
    enableSelectionRendering: false,
    // Limits the memory for the ten pages that stay drawn. Larger pages are drawn sharply only where they are in view.
    maxCanvasPixels: 3_000_000,
    // Removes the viewer's listeners from the window. The types don't contain this option.
    abortSignal: unwanted,
  };
  const viewer = new PDFViewer(options);
  unwanted.addEventListener('abort', () => viewer.setDocument(null));
  linkService.setViewer(viewer);
  linkService.setDocument(content);
  eventBus.on('pagesinit', () => onLayout(viewer));
  viewer.setDocument(content);
  await viewer.pagesPromise;
  unwanted.throwIfAborted();
}
