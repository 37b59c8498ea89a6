import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useMeetingFacts } from "../meeting/use-meeting-facts";

/** Under a title: whose and where, when and how long. */
export function MeetingFacts({ row, withTime = false }: { row: MeetingListRow; withTime?: boolean }) {
  const { folder, creatorInFull, date, dateTime, duration } = useMeetingFacts(row);
  return (
    <div className="num pl-6 text-ink-600 text-xs">
      <p>
        {folder} · {creatorInFull}
      </p>
      <p title={withTime ? undefined : dateTime}>
        {withTime ? dateTime : date} · {duration}
      </p>
    </div>
  );
}
