// Reads documents in a worker. A script of its own, because not every phone accepts ".mjs" files as scripts.
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs';
