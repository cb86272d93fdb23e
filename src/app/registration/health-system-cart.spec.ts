import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes, refused } from '../../testing/fakes';
import { CallResult } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { HealthSystemCart } from './health-system-cart';

const saved = answered({ id: 'CART1', customers: [{ oid: 'C1', name: 'Northfield' }] });
const none = answered({ Status: 'Ok' });
const lost: CallResult<unknown> = { end: 'reported' };
const mercy = { oid: 'C2', companyName: 'Mercy Lake' };

describe('HealthSystemCart', () => {
  let app: Fakes;
  let cart: HealthSystemCart;
  const chosen = () => cart.selectedIDNsList().map(({ companyName }) => companyName);
  const sent = () => app.steps.map((step) => (Array.isArray(step) ? (step as string[])[0] : step));

  beforeEach(() => {
    app = fakes();
    TestBed.configureTestingModule({ providers: app.providers });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1', fein: '00-1' });
    cart = TestBed.inject(HealthSystemCart);
  });

  it.each<[string, CallResult<unknown>, string[]]>([
    ['begins with what the server keeps', saved, ['Northfield']],
    ['is empty when there is none', none, []],
    ['is empty when the server refuses it', refused(), []],
    ['stays as it is without an answer', lost, ['Mercy Lake']],
    ['stays as it is without a signal', { end: 'offline' }, ['Mercy Lake']],
  ])('%s', async (_, answer, names) => {
    cart.add(mercy);
    app.answers = [answer];
    await cart.load();
    expect(chosen()).toEqual(names);
  });

  it('is joined by what was chosen before anybody knew of it, but not by what was removed later', async () => {
    app.answers = [lost];
    await cart.load();
    cart.add(mercy);
    cart.add({ oid: 'C1', companyName: 'Northfield' });
    expect(await cart.find()).toBe(false);
    app.answers = [saved];
    expect(await cart.find()).toBe(true);
    expect(chosen()).toEqual(['Northfield', 'Mercy Lake']);
    cart.remove(cart.selectedIDNsList()[0]!);
    await cart.find();
    expect(chosen()).toEqual(['Mercy Lake']);
  });

  it.each([
    ['changes the one that there is', saved, 'put /idncart', [{ oid: 'C2', name: 'Mercy Lake' }]],
    [
      'makes one where there is none',
      none,
      'post /idncart',
      {
        ...{ userId: 'jordan', userOid: 'REP1', fein: '00-1', source: 'Registration' },
        customers: [{ oid: 'C2', name: 'Mercy Lake' }],
      },
    ],
  ])('when it is saved %s', async (_, answer, request, body) => {
    app.answers = [answer, answered()];
    await cart.find();
    cart.remove({ oid: 'C1', companyName: 'Northfield' });
    cart.add(mercy);
    await cart.save();
    expect(app.steps.at(-1)).toEqual([request, body]);
  });

  it.each<[string, CallResult<unknown>, CallResult<unknown>, string[]]>([
    ['forgets what was saved', answered(), lost, ['Bayside']],
    ['keeps what was not saved', lost, lost, ['Northfield', 'Mercy Lake', 'Bayside']],
    ['begins with what the server keeps', answered(), saved, ['Northfield']],
  ])('%s when it is read again', async (_, save, read, names) => {
    app.answers = [saved, save, read];
    await cart.load();
    cart.add(mercy);
    await cart.save();
    cart.add({ oid: 'C3', companyName: 'Bayside' });
    await cart.load();
    expect(chosen()).toEqual(names);
  });

  it('is read anew after a save before it registers anything else', async () => {
    app.answers = [saved, answered(), lost, answered({ id: 'CART2', customers: [{ oid: 'C4', name: 'Pinecrest' }] })];
    await cart.load();
    await cart.save();
    await cart.load();
    cart.add(mercy);
    await cart.find();
    expect(chosen()).toEqual(['Pinecrest', 'Mercy Lake']);
  });

  it('belongs to its user', async () => {
    app.answers = [saved];
    await cart.load();
    const profiles = TestBed.inject(LoginProfileService);
    profiles.setLoginUserProfile({});
    expect(chosen()).toEqual([]);
    // Nor is the next user's one changed.
    app.answers = [none];
    await cart.save();
    expect(sent()).toEqual(['get /idncart REP1', 'post /idncart']);
  });
});
