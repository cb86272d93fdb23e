/*
 * Renders HTML through SafeHtmlPipe into a real innerHTML binding and compares what ends up in the
 * element, so both the cleaning and Angular's handling of the result are covered.
 */
import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SafeHtmlPipe } from './safe-html.pipe';

@Component({ imports: [SafeHtmlPipe], template: `<div [innerHTML]="html() | safeHtml"></div>` })
class HostComponent {
  readonly html = input<string>();
}

describe('SafeHtmlPipe', () => {
  // Where the second value is undefined, the default of "clean" expects the HTML back unchanged. A
  // form loses its tag but keeps its text, while script, style and svg go with their content.
  it.each([
    ['<p style="color: red">A <b>b</b><br><a href="https://a.example">c</a></p>', undefined],
    ['<table><tbody><tr><td>1</td></tr></tbody></table><ul><li>2</li></ul>', undefined],
    ['<img src="x" onerror="alert(1)">', '<img src="x">'],
    ['<a href="javascript:alert(1)">a</a>', '<a>a</a>'],
    ['a<script>alert(1)</script><iframe src="x"></iframe><object data="x"></object>', 'a'],
    ['<form action="x">a</form><svg><a href="x"><text>b</text></a></svg>', 'a'],
    ['a<style>ion-app { display: none }</style>', 'a'],
    ['<button popovertarget="x">a</button><button commandfor="x">b</button>', '<button>a</button><button>b</button>'],
    [undefined, ''],
  ])('%s', async (html, clean = html) => {
    const fixture = TestBed.createComponent(HostComponent);
    fixture.componentRef.setInput('html', html);
    await fixture.whenStable();
    expect((fixture.nativeElement as HTMLElement).querySelector('div')?.innerHTML).toBe(clean);
  });
});
