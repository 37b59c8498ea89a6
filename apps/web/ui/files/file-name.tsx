import { CutLine } from "../display/cut-name";

/** Only the stem is cut where there is no room: the ending tells what it is. */
export function FileName({ name }: { name: string }) {
  const dot = name.lastIndexOf(".");
  return (
    <span title={name} className="flex min-w-0">
      <CutLine text={name} keep={dot > 0 ? name.length - dot : 0} />
    </span>
  );
}
