import { useId, useState } from "react";
import { useTranslations } from "../../messages";
import { Button, Modal, RadioButton } from "../../ui";
import type { TemplateCard } from "./template-cards";

interface PickSourceTemplateProps {
  cards: readonly TemplateCard[];
  /** Missing when nothing was chosen before */
  onBack?: () => void;
  returnFocus: HTMLElement | null;
  onPick: (card: TemplateCard) => void;
  onClose: () => void;
}

const TAGS = { mine: "me.tagMine", org: "me.tagOrg", rurove: "me.tagRurove" } as const;

/** The template that a new one begins as a copy of. */
export function PickSourceTemplate({ cards, onBack, returnFocus, onPick, onClose }: PickSourceTemplateProps) {
  const t = useTranslations("settings.templateScreens");
  const leadId = useId();
  const [picked, pick] = useState(() => cards.find(({ key }) => key === "preset:standard") ?? cards[0]);
  return (
    <Modal
      centered
      size="column"
      title={t("me.fromTemplate.title")}
      closeLabel={t("close")}
      returnFocus={returnFocus}
      onClose={onClose}
      footer={
        <div className="flex justify-end gap-2">
          <Button type="button" size="lg" onClick={onBack ?? onClose}>
            {t(onBack ? "back" : "cancel")}
          </Button>
          <Button
            type="button"
            variant="primary"
            size="lg"
            disabled={!picked}
            onClick={() => picked && onPick(picked)}
          >
            {t("next")}
          </Button>
        </div>
      }
    >
      <p id={leadId} className="phrase mb-3 text-ink-700">
        {t("me.pickLead")}
      </p>
      <div role="radiogroup" aria-labelledby={leadId} className="-mx-3">
        {cards.map((card) => (
          <div
            key={card.key}
            className="flex min-h-touch items-center rounded-control px-3 has-checked:bg-brand-soft has-checked:font-semibold"
          >
            <RadioButton
              name="source-template"
              className="min-w-0 flex-1"
              label={card.name}
              checked={card === picked}
              data-autofocus={card === picked ? "" : undefined}
              onChange={() => pick(card)}
            />
            <span className="flex-none font-normal text-ink-600 text-xs">{t(TAGS[card.origin])}</span>
          </div>
        ))}
      </div>
    </Modal>
  );
}
