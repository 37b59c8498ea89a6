import { clsx } from "clsx";
import { useEffect, useEffectEvent, useState } from "react";
import { useTranslations } from "../messages";
import { getApiClient } from "../service/registry";
import type { KeptPlace } from "./kept-place";
import { findUnreadTexts, type UnreadText } from "./kept-texts";
import { WordsToCopy } from "./words-to-copy";

interface UnreadWordsProps {
  place: KeptPlace<unknown>;
  /** What the editor would begin with now: of long texts, only what differs from it needs copying. */
  stood?: () => unknown;
  /** The space around it, which goes with it */
  className?: string;
}

/** What was kept for this editor and no field can take any more. Nobody loses a word to an update or a slow disk. */
export function UnreadWords({ place, stood, className }: UnreadWordsProps) {
  const t = useTranslations("common.adminInteraction");
  const [texts, setTexts] = useState<readonly UnreadText[]>([]);
  const look = useEffectEvent(async () => setTexts(await findUnreadTexts(getApiClient(), place, stood)));
  useEffect(() => void look(), []);
  const discard = (text: UnreadText) => {
    text.forget();
    setTexts((left) => left.filter((other) => other !== text));
  };
  if (texts.length === 0) return null;
  return (
    <div className={clsx("flex flex-col gap-2", className)}>
      {texts.map((text) => (
        <WordsToCopy
          key={text.subject}
          reason={t("typedEarlier")}
          words={text.words}
          onDiscard={() => discard(text)}
        />
      ))}
    </div>
  );
}
