// Reads documents beside the page. As a script of the app's own, since not every phone knows ".mjs" for one.
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs';
