import { listExternalActions } from "@rurove/api-client/resources/external-actions";
import { createContext, type ReactNode, useId, useState } from "react";
import { SendToMenu } from "../../delivery/send-to-menu/send-to-menu";
import { useRequiredContext } from "../../lib/use-required-context";
import { useAnswer } from "../../service/use-answer";
import { useReview } from "../use-review";

interface Sending {
  /** Asks where the minutes go. */
  open: () => void;
  /** For the button that does: the menu hangs from it. */
  trigger: {
    ref: (button: HTMLButtonElement | null) => void;
    onClick: () => void;
    "data-help-anchor": string;
    "aria-haspopup": "menu";
    "aria-expanded": boolean;
    "aria-controls": string | undefined;
  };
  /** What has left so far; null until somebody has asked. */
  sent: { count: number; total: number } | null;
}

const SendingContext = createContext<Sending | null>(null);
/** The way of approved minutes to other programs, for every button that begins it */
export const useSending = () => useRequiredContext(SendingContext, "the review page");

export function SendingProvider({ children }: { children: ReactNode }) {
  const { review, minutes, focus, standing, isApproved } = useReview();
  const sessionId = review.session.id;
  const menuId = useId();
  const [button, setButton] = useState<HTMLButtonElement | null>(null);
  // Of a draft nothing can be sent, nor is it later, when nobody thinks of the link any more.
  const isAsked = focus.externalTools && standing.isLatest && isApproved;
  /** Whoever has just approved, or comes by a link, asks before the button is there. */
  const [isWanted, setWanted] = useState(isAsked);
  const linked = isAsked && focus.item ? [focus.item] : [];
  const [itemIds, setItemIds] = useState(linked);
  const [followed, setFollowed] = useState(focus);
  if (followed !== focus) {
    setFollowed(focus);
    if (isAsked) {
      setWanted(true);
      setItemIds(linked);
    }
  }
  /** What is sent stays what it was, also when somebody else changes the minutes meanwhile. */
  const [opened, setOpened] = useState<{ version: number; anchor: HTMLElement } | null>(null);
  if (isWanted && button && standing.isLatest && isApproved) {
    setWanted(false);
    setOpened({ version: minutes.version, anchor: button });
  }
  // Kept while the page is open, so that the menu shows at once what it showed last.
  const [askedFor, setAskedFor] = useState<number | null>(null);
  if (opened && askedFor !== opened.version) setAskedFor(opened.version);
  const hasAsked = askedFor === minutes.version;
  const { data: view } = useAnswer(hasAsked ? listExternalActions : null, sessionId, minutes.version);

  const results = view?.results ?? [];
  return (
    <SendingContext
      value={{
        open: () => setWanted(true),
        trigger: {
          ref: setButton,
          onClick: () => (opened ? setOpened(null) : setWanted(true)),
          "data-help-anchor": "send/menu:1",
          "aria-haspopup": "menu",
          "aria-expanded": opened !== null,
          "aria-controls": opened ? menuId : undefined,
        },
        sent:
          results.length > 0
            ? { count: results.filter(({ state }) => state === "sent").length, total: results.length }
            : null,
      }}
    >
      {children}
      {opened && (
        <SendToMenu
          sessionId={sessionId}
          version={opened.version}
          id={menuId}
          anchor={button ?? opened.anchor}
          initialItemIds={itemIds}
          onClose={(hadDialog) => {
            setOpened(null);
            // They were meant for that dialog alone.
            if (hadDialog) setItemIds([]);
          }}
        />
      )}
    </SendingContext>
  );
}
