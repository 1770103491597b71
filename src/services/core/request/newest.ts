/**
 * For questions about several records that can be asked again at any time: each tells whether it is still the newest about its
 * own. An older answer says what may no longer be so.
 */
export function newest(): (record: string) => () => boolean {
  const latest = new Map<string, object>();
  return (record) => {
    const own = {};
    latest.set(record, own);
    return () => latest.get(record) === own;
  };
}
