import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import type { MouseEvent } from "react";
import { useLocale } from "use-intl";
import { useAppRouter } from "../../navigation/route-context";
import { meetingHref } from "../meeting/meeting-href";

const CONTROLS = "a, button, input, label";

/** A press anywhere on a row opens its meeting, unless it was meant for a control or selected some text. */
export function useOpenMeeting(row: MeetingListRow) {
  const locale = useLocale();
  const { push } = useAppRouter();
  return ({ target }: MouseEvent) => {
    if ((target as Element).closest(CONTROLS) || window.getSelection()?.toString()) return;
    push(meetingHref(row, locale));
  };
}
