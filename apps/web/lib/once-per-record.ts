/**
 * Works something out once for each record, and anew where it depends on something else that has changed: lists of
 * thousands are gone through with every key that is typed.
 */
export function oncePerRecord<Row extends object, Value, Other = void>(
  workOut: (row: Row, other: Other) => Value,
): (row: Row, other: Other) => Value {
  const known = new WeakMap<Row, { other: Other; value: Value }>();
  return (row, other) => {
    let found = known.get(row);
    if (!found || found.other !== other) {
      found = { other, value: workOut(row, other) };
      known.set(row, found);
    }
    return found.value;
  };
}
