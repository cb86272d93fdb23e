/*
 * Guards against a style that names an icon which `statusIcons` doesn't register.
 */
import { statusIcons } from './status-icons';
import { representativeStyles, requirementStyles } from './status-styles';

describe('status styles', () => {
  it('only name icons that exist', () => {
    const styles = [...Object.values(requirementStyles), ...Object.values(representativeStyles)];
    // Turns "alert-circle-outline" into `alertCircleOutline`, the form of the keys in
    // `statusIcons`.
    const names = styles.map((style) => style!.icon.replace(/-(.)/g, (_, letter: string) => letter.toUpperCase()));
    expect(Object.keys(statusIcons)).toEqual(expect.arrayContaining(names));
  });
});
