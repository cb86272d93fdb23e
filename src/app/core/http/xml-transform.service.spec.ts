/*
 * Pins down how XML text turns into plain values, from a lone text to attributes, repeated
 * children and mixed content. The cases call convertToJson on real text, so they need a DOMParser
 * in the test environment. They matter to code that reads the answers, because the shape of a
 * value depends on the content: the same element can become a string, a record or a list.
 */
import { XmlTransformService } from './xml-transform.service';

describe('XmlTransformService', () => {
  // Spaces in a lone text are kept, but the line breaks between children are blank and give no "_"
  // member. In the fourth case the first b is stored as '1', the second turns it into ['1', '2']
  // and the third is appended, although c stands in between. In the last case the text pieces 'so
  // ' and ' is' are joined without the child's text, which leaves two spaces in 'so  is'.
  it.each<[string, unknown]>([
    ['<a> 1 </a>', ' 1 '],
    ['<a/>', ''],
    ['<a><![CDATA[<b>]]></a>', '<b>'],
    ['<a>\n  <b>1</b>\n  <c/>\n  <b>2</b><b>3</b>\n</a>', { b: ['1', '2', '3'], c: '' }],
    ['<a x="1"/>', { $: { x: '1' } }],
    ['<a x="1">so <b>it</b> is</a>', { $: { x: '1' }, b: 'it', _: 'so  is' }],
  ])('reads %s', (text, value) => {
    // The root element is named a in each case, so the table lists just the value below that name.
    // The converter takes no dependencies and can be created directly.
    expect(new XmlTransformService().convertToJson(text)).toEqual({ a: value });
  });
});
