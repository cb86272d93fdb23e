import { Service } from '@angular/core';
import type { CapacitorBarcodeScannerOptions, CapacitorBarcodeScannerPlugin } from '@capacitor/barcode-scanner';
import { registerPlugin } from '@capacitor/core';
import { onPhone } from './on-phone';

/** All kinds of codes, the back camera, the phone held either way. An iPhone requires every member. */
const options: CapacitorBarcodeScannerOptions = {
  hint: 17,
  cameraDirection: 1,
  scanOrientation: 3,
  scanInstructions: ' ',
  scanButton: false,
  scanText: ' ',
};

const CANCELLED = 'OS-PLUG-BARC-0006';

/** Reads bar and QR codes through the phone's camera; a browser asks for the text of a code. */
@Service()
export class CodeScanner {
  /** Registered here because the package's own script would load a whole scanner for browsers. */
  private readonly scanner = registerPlugin<CapacitorBarcodeScannerPlugin>('CapacitorBarcodeScanner');

  /** Returns the code's text, or undefined if the user cancels. Rejects with the reason if the phone can't scan. */
  async scan(): Promise<string | undefined> {
    if (!onPhone()) return prompt('Text of the code') ?? undefined;
    try {
      return (await this.scanner.scanBarcode(options)).ScanResult;
    } catch (error) {
      if ((error as { code?: string }).code === CANCELLED) return undefined;
      throw error;
    }
  }
}
