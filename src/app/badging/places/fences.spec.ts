/*
 * Checks the geometry of fences and the choice of places to sign in at, with plain values and no
 * test bed. The distance function comes first, because the tests of the edge build their positions
 * and radii on its results.
 */
import { VisitFence } from '../stored/badging-dao';
import {
  GeofenceEntry,
  getDistanceFromLatLonInKm,
  isInsideFence,
  KnownFences,
  radiusInMetres,
  signInFences,
  signOutFence,
  splitGeoCode,
} from './fences';

describe('fences', () => {
  it('measures distances in metres', () => {
    // A thousandth of a degree of latitude is 6371000 × π / 180 / 1000 = 111.1949 m. On the
    // equator, a whole degree of longitude is as long as one of latitude.
    expect(getDistanceFromLatLonInKm(40, -74, 40.001, -74)).toBeCloseTo(111.1949, 3);
    expect(getDistanceFromLatLonInKm(0, 10, 0, 11)).toBeCloseTo(111194.93, 1);
  });

  describe('inside', () => {
    const place = { lat: 40, long: -74 };
    // Divides by the metres in one degree of latitude, so that the measured distance is again
    // `metres`.
    const north = (metres: number) => ({ latitude: 40 + metres / 111194.93, longitude: -74 });

    // Android gets 50 m more: 120 - 100 - 50 = -30 is inside, 160 - 100 - 50 = 10 is outside. On
    // iOS, 120 m is already 20 m beyond the edge.
    it.each([
      [99, 'ios', true],
      [101, 'ios', false],
      [120, 'ios', false],
      [120, 'android', true],
      [160, 'android', false],
    ] as const)('%i m from the centre of a fence of 100 m, on %s: %s', (metres, os, isInside) => {
      expect(isInsideFence(north(metres), { ...place, radius: 100 }, os)).toBe(isInside);
    });

    it('does not include the edge', () => {
      // Swapping the two points gives the same distance, so the phone is exactly 0 m beyond the
      // edge, and only negative values count as inside.
      const radius = getDistanceFromLatLonInKm(40.001, -74, 40, -74);
      expect(isInsideFence({ latitude: 40.001, longitude: -74 }, { ...place, radius }, 'ios')).toBe(false);
    });

    // An empty radius counts as 0, which leaves 60 - 50 = 10 m beyond the edge. A missing
    // coordinate makes the distance NaN, which is never below 0, however large the radius.
    it.each([
      ['numbers as texts', { lat: '40', long: '-74', radius: '100' }, true],
      ['no radius', { ...place, radius: '' }, false],
      ['no latitude', { lat: '', long: -74, radius: 1e9 }, false],
      ['no longitude', { lat: 40, long: null, radius: 1e9 }, false],
    ])('with %s', (_, fence, isInside) => {
      expect(isInsideFence(north(60), fence, 'android')).toBe(isInside);
    });

    it('is false without a position', () => {
      expect(isInsideFence(undefined, { ...place, radius: 1e9 }, 'android')).toBe(false);
    });
  });

  it.each([
    [0.5, 'miles', 804.672],
    ['2', 'km', 2000],
    [150, 'feet', 150],
    [150, undefined, 150],
    ['', 'km', 0],
    [null, 'km', 0],
  ])('converts a radius of %j %s to %d m', (radius, unit, metres) => {
    expect(radiusInMetres(radius, unit)).toBeCloseTo(metres);
  });

  it.each([
    ['40.7128, -74.0060', '40.7128', '-74.0060'],
    ['40.7128', '40.7128', ''],
    [',-74.0060', '', '-74.0060'],
    [null, '', ''],
  ])('splits the coordinates %j', (geoCode, lat, long) => {
    expect(splitGeoCode(geoCode)).toEqual({ lat, long });
  });

  it("offers to sign in once per place, preferably for today's visit", () => {
    // Puts the name of the list into `locationName`, so that the result tells which list each
    // fence came from.
    const from = (list: keyof KnownFences, ...customers: string[]) =>
      customers.map((customerOid) => ({ customerOid, locationOid: 'L', locationName: list }) as GeofenceEntry);
    const fences = signInFences({
      recent: from('recent', 'A', 'B', 'C'),
      future: from('future', 'A', 'B', 'D', 'E', 'G'),
      today: from('today', 'B', 'D', 'F'),
      issued: from('issued', 'C', 'E'),
    });
    const offered = fences.map(({ customerOid, locationName }) => `${customerOid} ${locationName}`);
    // B and D keep their early position in the map although today's fences replace them, F is new
    // and goes last, and C and E drop out because they are issued.
    expect(offered).toEqual(['A recent', 'B today', 'D today', 'G future', 'F today']);
  });

  it('shows names without the doubled quotes of the tables', () => {
    const row = { customerName: "St. Mary''s", locationName: "Women''s Center" } as VisitFence;
    expect(signOutFence(row)).toMatchObject({ customerName: "St. Mary's", locationName: "Women's Center" });
  });
});
