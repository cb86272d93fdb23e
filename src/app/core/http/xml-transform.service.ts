import { Service } from '@angular/core';

type XmlRecord = Record<string, unknown>;

@Service()
export class XmlTransformService {
  /**
   * Returns a record with one member, named after the root element. Attributes are under "$", text beside attributes or
   * children is under "_", and a child that occurs more than once is a list. Throws if the text is not well-formed.
   */
  convertToJson(text: string): XmlRecord {
    const { documentElement: root } = new DOMParser().parseFromString(text, 'application/xml');
    if (root.querySelector('parsererror') ?? root.matches('parsererror')) throw new Error('The XML is not well-formed');
    return { [root.nodeName]: valueOf(root) };
  }
}

function valueOf(element: Element): unknown {
  const text = Array.from(element.childNodes, (node) => (isText(node) ? node.nodeValue : '')).join('');
  if (!element.children.length && !element.attributes.length) return text;

  const members = new Map<string, unknown>();
  if (element.attributes.length) {
    members.set('$', Object.fromEntries(Array.from(element.attributes, ({ name, value }) => [name, value])));
  }
  for (const child of element.children) {
    const value = valueOf(child);
    const others = members.get(child.nodeName);
    if (Array.isArray(others)) others.push(value);
    else members.set(child.nodeName, others === undefined ? value : [others, value]);
  }
  if (text.trim()) members.set('_', text);
  return Object.fromEntries(members);
}

const isText = ({ nodeType }: Node) => nodeType === Node.TEXT_NODE || nodeType === Node.CDATA_SECTION_NODE;
