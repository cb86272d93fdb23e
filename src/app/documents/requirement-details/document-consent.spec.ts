/*
 * Checks which questions and requests come before a document is changed, and that a "no", a failed
 * request or a page left behind ends them. The fakes write each call into `steps`, so the tests
 * compare both the result and the exact order. The texts are the real ones, which is why headers
 * and messages appear in the expectations as the user reads them.
 */
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { HttpService } from '../../core/http/http.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { DocumentConsent } from './document-consent';

/**
 * A requirement that counts as the company's, so its consent also needs the permission from the
 * server.
 */
const companys = { templateDocCategoryCode: 'OPVC' };

describe('the consent to change a document', () => {
  /** What happened, in order. */
  let steps: string[];
  /** The user's answers in order. Once they run out, the user taps "Continue". */
  let answers: boolean[];
  // What the reload of the profile gives; undefined stands for a failed one.
  let profile: object | undefined;
  // The server's reply about the company's documents; undefined stands for no reply.
  let permission: object | undefined;
  /** The last question. */
  let question: string;
  // Read whenever the service checks, so a test can change it after the service is created.
  let isHere: boolean;
  let consent: DocumentConsent;

  beforeEach(() => {
    steps = [];
    answers = [];
    isHere = true;
    profile = {};
    permission = { documentEditPermission: true };
    const step = <T>(name: string, result: T): Promise<T> => {
      steps.push(name);
      return Promise.resolve(result);
    };
    // The alert that a document is locked is recorded by its message, among the other steps.
    const ui: Partial<UiHelperService> = { showConfirmAlert: ({ message }) => steps.push(message as string) };
    const ask = ({ header, message }: AlertOptions) => {
      question = message as string;
      // The step is the header with a question mark added. The header "Remove document?" therefore
      // shows up with two.
      return step(`${header}?`, answers.shift() ?? true);
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Arrivals, useValue: { stay: () => () => isHere } },
        { provide: Questions, useValue: { ask } },
        { provide: UserProfileRefreshService, useValue: { authSvUserProfileCC: () => step('profile', profile) } },
        { provide: HttpService, useValue: { answerTo: () => step('permission', permission) } },
        { provide: UiHelperService, useValue: ui },
      ],
    });
    consent = TestBed.inject(DocumentConsent);
  });

  it.each([
    ['their own document', {}, ['profile']],
    ["their company's document", companys, ['Alert?', 'profile', 'permission']],
  ])('lets a representative upload %s', async (_, requirement, expected) => {
    expect([await consent.toUpload(requirement), steps]).toEqual([true, expected]);
  });

  // The profile is reloaded between the two questions, and the permission is asked for last.
  it('is asked for twice before a document is deleted', async () => {
    expect(await consent.toDelete(companys)).toBe(true);
    expect(steps).toEqual(['Remove document??', 'profile', 'Confirmation?', 'permission']);
  });

  // "Verified" has no message of its own and gets the general one. With a renewal there is neither
  // a second question nor a reload of the profile.
  it.each([
    ['Unverified', 'is still under review'],
    ['Rejected', 'was rejected'],
    ['Verified', 'This document will be removed'],
  ])('is asked for once if the renewal of a document is %s', async (docStatus, told) => {
    expect(await consent.toDelete({ ...companys, renewalDocSummary: { docStatus } })).toBe(true);
    expect([steps, question]).toEqual([['Remove document??', 'permission'], expect.stringContaining(told)]);
  });

  it('is asked for once before a renewal is deleted', async () => {
    expect([await consent.toDelete(companys, true), steps]).toEqual([true, ['Remove document??']]);
  });

  // The number is how many steps are taken up to the "no". The third row has 3: the first
  // question, the profile and the refused second question.
  it.each<[string, boolean[], () => Promise<boolean>, number]>([
    ['to an upload', [false], () => consent.toUpload(companys), 1],
    ['to a deletion', [false], () => consent.toDelete(companys), 1],
    ['to a deletion, the second time', [true, false], () => consent.toDelete(companys), 3],
    ['to the deletion of a renewal', [false], () => consent.toDelete(companys, true), 1],
    ['to the deletion of a renewed document', [false], () => consent.toDelete({ renewalDocSummary: {} }), 1],
  ])('is not given by a no %s', async (_, given, ask, length) => {
    answers = given;
    expect([await ask(), steps]).toEqual([false, expect.objectContaining({ length })]);
  });

  // The question and the reload still take place. The check after the reload then ends the
  // consent, so "permission" is missing from both lists.
  it.each([
    ['toUpload', ['Alert?', 'profile']],
    ['toDelete', ['Remove document??', 'profile']],
  ] as const)('%s asks nothing more if the user has left the page', async (change, expected) => {
    isHere = false;
    expect([await consent[change](companys), steps]).toEqual([false, expected]);
  });

  // Each row takes one reply away just before the call. Without a profile the permission isn't
  // even requested.
  it.each([
    ['the profile', () => (profile = undefined), ['profile']],
    ['the permission', () => (permission = undefined), ['profile', 'permission']],
  ])('is missing if the server does not send %s', async (_, lose, expected) => {
    lose();
    expect([await consent.toUpload(companys), steps]).toEqual([false, ['Alert?', ...expected]]);
  });

  // The markup in the name must arrive escaped, while the `<br>` of the app's own text has to
  // remain.
  it('names the person who has locked a document, as plain text', async () => {
    permission = { documentEditPermission: false, legalName: 'Lee <b>& Co' };
    expect(await consent.toUpload(companys)).toBe(false);
    expect(steps.at(-1)).toMatch(/^Lee &#60;b&#62;&#38; Co has locked down this document\.<br>/);
  });
});
