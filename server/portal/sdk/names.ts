/**
 * Gives identifiers for names out of a foreign document: made of letters and digits alone, and each only once.
 * In camelCase as "listLamps", else as "list_lamps".
 */
export function identifiers(style: 'camel' | 'snake', reserved: Set<string>) {
  const taken = new Set<string>();
  const uses = new Map<string, number>();
  return (name: string) => {
    const words = name.replace(/([a-z0-9])(?=[A-Z])/g, '$1 ').match(/[A-Za-z0-9]+/g) ?? [];
    const cased = words.map((word, index) => {
      const lower = word.toLowerCase();
      return style === 'camel' && index > 0 ? lower.charAt(0).toUpperCase() + lower.slice(1) : lower;
    });
    const joined = cased.join(style === 'camel' ? '' : '_').slice(0, 100);
    const plain = /^[a-z]/.test(joined) ? joined : `n${joined}`;
    const free = reserved.has(plain) ? `${plain}_` : plain;
    let found = free;
    for (let next = uses.get(free) ?? 2; taken.has(found); next++) {
      found = `${free}${next}`;
      uses.set(free, next + 1);
    }
    taken.add(found);
    return found;
  };
}
