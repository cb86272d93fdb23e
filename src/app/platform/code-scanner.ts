import { Service } from '@angular/core';
import type { CapacitorBarcodeScannerOptions, CapacitorBarcodeScannerPlugin } from '@capacitor/barcode-scanner';
import { registerPlugin } from '@capacitor/core';
import { onPhone } from './on-phone';

/** All kinds of codes, the camera at the back, and the phone held either way. An iPhone wants every member. */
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
  /** The phone's half alone: the package's own script brings a whole scanner for browsers. */
  private readonly scanner = registerPlugin<CapacitorBarcodeScannerPlugin>('CapacitorBarcodeScanner');

  /** What the code says; nothing when the user has given up. Rejects when the phone can't scan, and says why. */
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
