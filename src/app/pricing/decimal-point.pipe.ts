import { Pipe, PipeTransform } from '@angular/core';
import { plainAmount } from './amounts';

@Pipe({ name: 'decimalPoint' })
export class DecimalPointPipe implements PipeTransform {
  transform(amount: number): string {
    return plainAmount(amount);
  }
}
