import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";
import { useState } from "react";
import { useStoredState } from "../../lib/use-stored-state";
import type { ApprovedMinutes } from "../sending/create-destination-send";
import { inOrderOfKind, isOnItsWay, isUnsettled, resultsAt, resultsOf } from "../sending/destination-results";
import { outlookOf } from "../sending/outlook-of";
import { useDestinationSend } from "../sending/use-destination-send";
import {
  type ContentKind,
  chosenContents,
  contentsRequest,
  savedContents,
  savedFormat,
} from "./save-contents";

/** Where the minutes go and what goes along, until they are there. What is saved is a habit: it is kept for all places. */
export function useSaving(minutes: ApprovedMinutes) {
  const { send, state } = useDestinationSend(minutes);
  const { view, tracked, lastTarget, gaveUp } = state;
  const [picked, pick] = useState<DestinationTarget | null>();
  const place = picked === undefined ? lastTarget : picked;
  const [wishes, setWishes] = useStoredState(savedContents);
  const [format, chooseFormat] = useStoredState(savedFormat);

  const contents = view && chosenContents(view, wishes, format);
  const request = contents && contentsRequest(contents);
  const choice = place && request && { target_id: place.id, target_label: place.label, ...request };

  const there = resultsAt(view, place?.id ?? null);
  const followed = resultsOf(view, tracked);
  // The oldest first, so that recordings keep their order.
  const earlier = there.filter((one) => isUnsettled(one) && !tracked.includes(one.id)).toReversed();
  const results = inOrderOfKind([...followed, ...earlier]);
  const latest = there.find(({ kind }) => kind === "minutes");
  return {
    send,
    state,
    place,
    pick,
    contents,
    wish: (kind: ContentKind, isWished: boolean) => setWishes({ ...wishes, [kind]: isWished }),
    chooseFormat,
    /** What a press sends; null as long as something is missing */
    choice,
    outlook: choice && outlookOf(state, choice),
    results,
    retry(id: string) {
      const shown = results.map((one) => one.id);
      void send.retry(id, shown);
    },
    /** The minutes that are at that place already */
    savedBefore: latest?.state === "sent" ? latest : null,
    isAllSaved: followed.every((one) => one.state === "sent"),
    isSlow: gaveUp && followed.some(isOnItsWay),
  };
}
