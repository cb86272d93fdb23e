/** A list as parameters of an event, one for each element with the values of some members: `receipt_0: 'TRX1#149'`. */
export function listParameters<T>(name: string, list: readonly T[], members: readonly (keyof T)[]): object {
  const parameter = (element: T) => members.map((member) => element[member]).join('#');
  return Object.fromEntries(list.map((element, i) => [`${name}_${i}`, parameter(element)]));
}
