/** On one line. Only the stem is cut where there is no room: the ending tells what it is. */
export function FileName({ name }: { name: string }) {
  const dot = name.lastIndexOf(".");
  const stem = dot > 0 ? name.slice(0, dot) : name;
  return (
    <span title={name} className="flex min-w-0">
      <span className="truncate">{stem}</span>
      <span className="flex-none">{name.slice(stem.length)}</span>
    </span>
  );
}
