import { Pipe, PipeTransform } from '@angular/core';

/** An amount as the lines of an order show it: 99, but 99.50. */
@Pipe({ name: 'decimalPoint' })
export class DecimalPointPipe implements PipeTransform {
  transform(amount: number): string {
    return Number.isInteger(amount) ? String(amount) : amount.toFixed(2);
  }
}
