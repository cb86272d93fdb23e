import { expect, people, test } from './app';

test('who signs up on the web is signed in without typing', async ({ page, backEnd }) => {
  const account = { message: 'mobileAutoLogin', userName: encodeURIComponent(people.jordan), key: 's%26cret' };
  const site = `<title>Sign up</title><button>Create account</button><script>
    document.querySelector('button').onclick = () =>
      parent.postMessage('${JSON.stringify({ postMessage: account })}', '*');
  </script>`;
  await page.route('https://app.sentrova.example/registration/', (route) =>
    route.fulfill({ body: site, contentType: 'text/html' }),
  );

  await page.goto('/');
  await page.getByRole('button', { name: 'New Supplier Registration' }).click();
  await page.frameLocator('iframe').getByRole('button', { name: 'Create account' }).click();
  await expect(page).toHaveURL(/\/intro$/);
  await expect(page.locator('dialog, ion-loading, ion-modal')).toHaveCount(0);
  expect(backEnd.sent('/token')[0]!.postData()).toMatch(
    /^username=jordan\.reyes%40brightline\.example&password=s%26cret&/,
  );
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('cret');
});
