import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { useState } from "react";
import { ChevronDownIcon, ChevronUpIcon, SettingsIcon } from "../../icons";
import { openAssistantSettings } from "../../lib/settings-events";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { BottomSheet, Button, buttonLook, MenuRow, MenuSeparator, PopoverMenu } from "../../ui";
import type { StarterQuestion } from "../starter-questions";
import { usePresetName } from "../use-question-text";

interface StartersProps {
  surface: AssistantSurface;
  suggestions: readonly StarterQuestion[];
  /** Nothing can be sent at the moment. */
  busy: boolean;
  onAsk: (asked: StarterQuestion) => void;
}

function useStarterName(): (starter: StarterQuestion) => string {
  const presetName = usePresetName();
  return (starter) => (starter.kind === "preset" ? presetName(starter.id) : starter.label);
}

/** What can be asked with one press, for a chat that hasn't begun. */
export function Starters({ surface, suggestions, busy, onAsk }: StartersProps) {
  const t = useTranslations("common.assistant");
  const nameOf = useStarterName();
  const pinned = suggestions.filter((starter) => starter.pinned);
  const others = suggestions.filter((starter) => !starter.pinned);
  return (
    <>
      <div className="mt-4 grid grid-cols-[repeat(auto-fit,minmax(min(212px,100%),1fr))] gap-2">
        {pinned.map((starter) => (
          <Button
            key={`${starter.kind}-${starter.id}`}
            type="button"
            busy={busy}
            className="wrap-anywhere min-h-10 justify-start! whitespace-normal! text-left max-sm:min-h-touch"
            onClick={() => onAsk(starter)}
          >
            {nameOf(starter)}
          </Button>
        ))}
      </div>
      <div className="mt-2 -ml-3">
        {others.length > 0 ? (
          <MoreStarters
            surface={surface}
            suggestions={others}
            busy={busy}
            onAsk={onAsk}
            label={t("moreQuestions", { count: others.length })}
          />
        ) : (
          <Button type="button" variant="ghost" onClick={() => openAssistantSettings(surface)}>
            <SettingsIcon size={16} />
            {t("editQuestions")}
          </Button>
        )}
      </div>
    </>
  );
}

interface MoreStartersProps extends StartersProps {
  label: string;
  /** Stands above the field, in a chat that goes on */
  small?: boolean;
}

export function MoreStarters({ surface, suggestions, busy, onAsk, label, small = false }: MoreStartersProps) {
  const t = useTranslations("common.assistant");
  const closeLabel = useTranslations("common.adminInteraction")("close");
  const nameOf = useStarterName();
  const isPhone = useIsPhone();
  const [isSheetOpen, setSheetOpen] = useState(false);
  const look = buttonLook({ variant: "ghost", size: small ? "sm" : "md", className: "max-sm:min-h-touch" });
  const content = (
    <>
      {label}
      {small ? <ChevronUpIcon size={14} /> : <ChevronDownIcon size={14} />}
    </>
  );
  const edit = { label: t("editQuestions"), lead: <SettingsIcon size={16} /> };
  const items = suggestions.map((starter) => ({
    key: `${starter.kind}-${starter.id}`,
    label: nameOf(starter),
    disabled: busy,
    onSelect: () => onAsk(starter),
  }));

  if (!isPhone)
    return (
      <PopoverMenu
        label={t("moreTitle")}
        align="left"
        triggerLook={look}
        trigger={content}
        items={[
          ...items,
          {
            ...edit,
            key: "edit",
            separate: items.length > 0,
            onSelect: () => openAssistantSettings(surface),
          },
        ]}
      />
    );
  const close = () => setSheetOpen(false);
  return (
    <>
      <button type="button" aria-haspopup="dialog" {...look} onClick={() => setSheetOpen(true)}>
        {content}
      </button>
      {isSheetOpen && (
        <BottomSheet title={t("moreTitle")} closeLabel={closeLabel} onClose={close}>
          <div className="-mx-2.5 **:[button]:min-h-13">
            {items.map(({ key, label: name, disabled, onSelect }) => (
              <MenuRow
                key={key}
                disabled={disabled}
                onClick={() => {
                  close();
                  onSelect();
                }}
              >
                {name}
              </MenuRow>
            ))}
            <MenuSeparator />
            <MenuRow
              lead={edit.lead}
              onClick={() => {
                close();
                openAssistantSettings(surface);
              }}
            >
              {edit.label}
            </MenuRow>
          </div>
        </BottomSheet>
      )}
    </>
  );
}
