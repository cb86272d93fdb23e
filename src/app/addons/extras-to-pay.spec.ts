/*
 * Checks one rule across three pages: after the user has left to pay or to change the package, the
 * old offer must not come back from a stale answer. Each case loads a page, clicks a button,
 * checks the route, and enters the page again while the new request fails.
 */
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes } from '../../testing/fakes';
import { render } from '../../testing/render';
import { CbcServiceLandingPage } from './cbc-service-landing/cbc-service-landing.page';
import { CoursesListComponent } from './courses-list/courses-list.component';
import { MyCredentialingServiceComponent } from './my-credentialing-service/my-credentialing-service.component';

const courses = { userCourseList: [{ id: '1', name: 'HIPAA', action: 'PURCHASE_NOW' }] };

it.each<[string, Type<unknown>, object, button: string, next: string]>([
  ['a course', CoursesListComponent, courses, 'Purchase Now', '/pricing-model'],
  ['a course that a package may include', CoursesListComponent, courses, 'Package Management', '/package-management'],
  ['the credentialing service', MyCredentialingServiceComponent, { price: 599 }, 'Purchase Now', '/pricing-model'],
  ['a background check', CbcServiceLandingPage, { action: 'Purchase Now' }, 'Purchase Now', '/pricing-model'],
])(
  'who went to pay for %s is offered it again only once a new answer says so',
  async (_, component, answer, button, next) => {
    const around = fakes('/extra');
    // The first answer fills the page; the second, without data, is for the load on coming back.
    around.answers = [answered(answer), { end: 'reported' }];
    // Has neither `refresh` nor `invokeSaveOrder`, so `CheckOrder.begin` goes on to `pay`.
    around.results = [{ selectedCbcAddonAttributes: {} }];
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), around.providers] });
    const { page, settled, texts } = await render(component);
    // Pages without a toggle skip this step.
    page.querySelector('ion-toggle')?.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
    await settled();
    // Includes plain buttons within a paragraph, not just Ionic ones.
    const buttons = [...page.querySelectorAll<HTMLElement>('ion-button, p button')];
    buttons.find(({ textContent }) => textContent.includes(button))!.click();
    await settled();
    expect(around.steps).toContain(next);

    around.enter();
    await settled();
    // 'Reload' has to be the only button left, which proves that the purchase button is gone.
    expect(texts('ion-content ion-button')).toEqual(['Reload']);
  },
);
