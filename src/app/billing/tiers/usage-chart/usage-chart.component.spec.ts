/*
 * Checks the chart's text, its slices, the drawn share and whether it can be pressed, including
 * for missing numbers.
 */
import { render } from '../../../../testing/render';
import { UsageChartComponent } from './usage-chart.component';

describe('the usage chart of a plan', () => {
  // A slice of size zero is not drawn, and 7 of 5 is drawn as a full share of 1. Without a limit
  // there are no slices.
  it.each([
    [27, 99, '27 of 99', ['available', 'occupied'], 27 / 99],
    [0, 5, '0 of 5', ['available'], undefined],
    [5, 5, '5 of 5', ['occupied'], 1],
    [7, 5, '7 of 5', ['occupied'], 1],
    [0, 0, '0 of 0', [], undefined],
    [7, undefined, '7 of unlimited', [], undefined],
    [null, null, '0 of unlimited', [], undefined],
  ])('shows %s of %s', async (taken, allowed, count, slices, share) => {
    const { page } = await render(UsageChartComponent, { taken, allowed, list: 'Reps' });
    const button = page.querySelector('button')!;
    const circles = [...button.querySelectorAll('circle')];
    expect(button.textContent.trim()).toBe(count);
    expect(circles.map((circle) => circle.getAttribute('class'))).toEqual(slices);
    const drawn = button.querySelector<SVGElement>('.occupied')?.style.getPropertyValue('--share');
    expect(drawn && Number(drawn)).toBe(share);
    // With nothing taken, the button is disabled.
    expect(button.disabled).toBe(!taken);
  });
});
