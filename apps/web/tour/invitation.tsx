import { useEffect, useEffectEvent, useId, useRef } from "react";
import { BodyLayer, Button, isEscape } from "../ui";
import { TourCard } from "./tour-card";
import { useTourTexts } from "./use-tour-texts";

/** Takes neither the focus nor the page: whoever has work to do goes on with it. */
export function Invitation({ onStart, onSkip }: { onStart: () => void; onSkip: () => void }) {
  const { t, inviteTitle } = useTourTexts();
  const title = useId();
  const card = useRef<HTMLElement>(null);

  // Whoever leaves a field or closes something with Escape hasn't answered the invitation.
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if (!isEscape(event) || event.defaultPrevented || event.repeat) return;
    const { activeElement } = document;
    const isAtWork = activeElement instanceof HTMLElement && activeElement.tabIndex >= 0;
    if (!isAtWork || card.current?.contains(activeElement)) onSkip();
  });
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKeyDown(event);
    window.addEventListener("keydown", listen);
    return () => window.removeEventListener("keydown", listen);
  }, []);
  return (
    <BodyLayer level={40}>
      <TourCard ref={card} aria-labelledby={title}>
        <p className="text-ink-600 text-xs">{t("inviteLabel")}</p>
        <h2 id={title} className="phrase mt-0.5 font-semibold text-md">
          {inviteTitle}
        </h2>
        <p className="phrase mt-1.5 text-ink-700">{t("inviteBody")}</p>
        <div className="mt-4 flex justify-end gap-2 max-sm:*:min-h-touch max-sm:*:flex-1">
          <Button type="button" onClick={onSkip}>
            {t("notNow")}
          </Button>
          <Button type="button" variant="primary" onClick={onStart}>
            {t("start")}
          </Button>
        </div>
      </TourCard>
    </BodyLayer>
  );
}
