/*
 * Checks how the cart of chosen health systems is kept in step with the one on the server.
 * `load()` takes over the server's cart, `find()` fetches it if needed and adds what was chosen
 * locally, and `save()` updates it or creates a new one. The cases differ mainly in how a request
 * ends, because a refusal counts as an empty cart while a lost answer must not change the
 * selection.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes, refused } from '../../testing/fakes';
import { CallResult } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { HealthSystemCart } from './health-system-cart';

const saved = answered({ id: 'CART1', customers: [{ oid: 'C1', name: 'Northfield' }] });
/**
 * An answer without an id or customers is how the server says that there is no cart.
 */
const none = answered({ Status: 'Ok' });
const lost: CallResult<unknown> = { end: 'reported' };
const mercy = { oid: 'C2', companyName: 'Mercy Lake' };

describe('HealthSystemCart', () => {
  let app: Fakes;
  let cart: HealthSystemCart;
  const chosen = () => cart.selectedIDNsList().map(({ companyName }) => companyName);
  // Requests with a body are recorded as an array, others as a plain string. This keeps the
  // request itself in both cases.
  const sent = () => app.steps.map((step) => (Array.isArray(step) ? (step as string[])[0] : step));

  beforeEach(() => {
    app = fakes();
    TestBed.configureTestingModule({ providers: app.providers });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1', fein: '00-1' });
    cart = TestBed.inject(HealthSystemCart);
  });

  // The selection holds Mercy Lake before each load, so the expected names show whether it was
  // replaced, emptied or left alone.
  it.each<[string, CallResult<unknown>, string[]]>([
    ["takes over the server's cart", saved, ['Northfield']],
    ['is empty if the server has no cart', none, []],
    ['is empty if the server refuses to send the cart', refused(), []],
    ['stays as it is if the answer is lost', lost, ['Mercy Lake']],
    ['stays as it is without a signal', { end: 'offline' }, ['Mercy Lake']],
  ])('%s', async (_, answer, names) => {
    cart.add(mercy);
    app.answers = [answer];
    await cart.load();
    expect(chosen()).toEqual(names);
  });

  it('adds health systems that were chosen before it was loaded, and leaves out removed ones', async () => {
    app.answers = [lost];
    await cart.load();
    cart.add(mercy);
    cart.add({ oid: 'C1', companyName: 'Northfield' });
    // The answer to the load was lost and there is none for this call either, so the server's cart
    // is still unknown.
    expect(await cart.find()).toBe(false);
    app.answers = [saved];
    expect(await cart.find()).toBe(true);
    // Northfield is in the server's cart and was also chosen locally, but must appear once. The
    // server's entries come first.
    expect(chosen()).toEqual(['Northfield', 'Mercy Lake']);
    cart.remove(cart.selectedIDNsList()[0]!);
    // Another call must not bring back the removed entry from the server's cart.
    await cart.find();
    expect(chosen()).toEqual(['Mercy Lake']);
  });

  it.each([
    ['updates the cart on the server', saved, 'put /idncart', [{ oid: 'C2', name: 'Mercy Lake' }]],
    [
      'creates a cart if the server has none',
      none,
      'post /idncart',
      {
        userId: 'jordan',
        userOid: 'REP1',
        fein: '00-1',
        source: 'Registration',
        customers: [{ oid: 'C2', name: 'Mercy Lake' }],
      },
    ],
  ])('%s when it is saved', async (_, answer, request, body) => {
    // The first answer is for `find()`, the second for the save.
    app.answers = [answer, answered()];
    await cart.find();
    // In the second case Northfield is not in the cart, and removing it must change nothing.
    cart.remove({ oid: 'C1', companyName: 'Northfield' });
    cart.add(mercy);
    await cart.save();
    // An update sends the bare list of customers, while a new cart also needs the details of its
    // user.
    expect(app.steps.at(-1)).toEqual([request, body]);
  });

  // The columns after the title are the answers to the save and to the second load. Bayside is
  // added between the two, so it is unsaved in all three cases. It survives a lost answer, but not
  // a cart that arrives from the server.
  it.each<[string, CallResult<unknown>, CallResult<unknown>, string[]]>([
    ['drops what was saved if the answer is lost', answered(), lost, ['Bayside']],
    ['keeps what was not saved if the answer is lost', lost, lost, ['Northfield', 'Mercy Lake', 'Bayside']],
    ["takes over the server's cart", answered(), saved, ['Northfield']],
  ])('after a save and another load, %s', async (_, save, read, names) => {
    app.answers = [saved, save, read];
    await cart.load();
    cart.add(mercy);
    await cart.save();
    cart.add({ oid: 'C3', companyName: 'Bayside' });
    await cart.load();
    expect(chosen()).toEqual(names);
  });

  it("adds to the server's latest cart if the load after a save has failed", async () => {
    app.answers = [saved, answered(), lost, answered({ id: 'CART2', customers: [{ oid: 'C4', name: 'Pinecrest' }] })];
    await cart.load();
    await cart.save();
    await cart.load();
    cart.add(mercy);
    // Has to ask the server again: the cart from the first load is outdated after the save, so
    // Northfield must not return.
    await cart.find();
    expect(chosen()).toEqual(['Pinecrest', 'Mercy Lake']);
  });

  it('is emptied when the user signs out', async () => {
    app.answers = [saved];
    await cart.load();
    const profiles = TestBed.inject(LoginProfileService);
    // An empty profile is what signing out leaves behind.
    profiles.setLoginUserProfile({});
    expect(chosen()).toEqual([]);
    // The next save creates a new cart instead of changing the last user's.
    app.answers = [none];
    await cart.save();
    // A post and not a put shows that the id of the last user's cart is forgotten too, not just
    // its entries.
    expect(sent()).toEqual(['get /idncart REP1', 'post /idncart']);
  });
});
