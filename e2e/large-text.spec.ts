import { Page } from '@playwright/test';
import { expect, openAs, people, picture, test } from './app';

/**
 * Returns the texts and buttons in view that extend beyond the right edge of their card or of the screen, and the
 * texts with words that break across lines. Only e-mail addresses may.
 */
function unreadable(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const linesOf = (text: Node) => {
      const range = document.createRange();
      range.selectNodeContents(text);
      return [...range.getClientRects()];
    };
    // Leaves out the buttons beside a row, which only a swipe brings into view.
    const shown = ':not(.ion-page-hidden *, .swiped-row > button:not(:first-child))';
    return [...document.querySelectorAll(`ion-app ${shown}`)].flatMap((element) => {
      const text = element.textContent.trim();
      const lines = [...element.childNodes].filter((node) => node instanceof Text && node.data.trim()).flatMap(linesOf);
      const isButton = element.matches('button, ion-button');
      const isBroken = !text.includes('@') && lines.length > text.split(/\s+/).length;
      const card = element.closest('.group')?.getBoundingClientRect().right ?? innerWidth;
      const ends = [...lines, ...(isButton ? [element.getBoundingClientRect()] : [])].map(({ right }) => right);
      return isBroken || Math.max(...ends) > Math.min(card, innerWidth) + 1 ? [text] : [];
    });
  });
}

const screens: [string, keyof typeof people, string, string | undefined, string][] = [
  ['plans', 'jordan', '/tier-management', 'Change Plan', 'Request Downgrade'],
  ['saved-cards', 'jordan', '/saved-cards', undefined, 'Primary Card'],
  ['appointments', 'sam', '/provider-menu/appointments/1', undefined, 'View All Vendors'],
  ['rep-details', 'sam', '/provider-menu/appointments/1', 'Jordan Reyes', 'Block Rep'],
  ['badging-details', 'sam', '/provider-menu/badging-history', 'Brightline Surgical Supply', 'Checkpoint Status:'],
];
for (const [name, person, url, tap, content] of screens) {
  test(`text of twice the size is not cut off: ${name}`, async ({ page }) => {
    await openAs(page, person, url);
    await page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
    if (tap) await page.getByText(tap).first().click();
    await expect(page.getByText(content).first()).toBeVisible();
    await expect(page.locator('ion-loading')).toHaveCount(0);
    await picture(page, `large-${name}`);
    expect(await unreadable(page)).toEqual([]);
  });
}
