import {
  listMinutesTemplates,
  listMyTemplates,
  type MinutesTemplate,
  TEMPLATE_NAME_MAX_LENGTH,
} from "@rurove/api-client/resources/templates";
import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { useIsHere } from "../../lib/use-is-here";
import { useTranslations } from "../../messages";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { useAnswer } from "../../service/use-answer";
import { useSuccess } from "../../ui";
import { INHERIT_TEMPLATE_KEY, templateKeyText } from "../choice/template-keys";
import { useTemplateFavorites } from "../choice/use-template-favorites";
import { editTemplate, interruptedTemplate, newTemplate } from "../workbench/begin-editing";
import type { TemplateSaving } from "../workbench/create-template-saving";
import type { TemplateText } from "../workbench/template-text";
import {
  foldedCards,
  inheritedCard,
  initiallyKept,
  type TemplateCard,
  templateCards,
} from "./template-cards";
import { useTemplateDefault } from "./use-template-default";

/** What stands over the cards: one thing at a time. */
export type Overlay =
  | { kind: "view"; card: TemplateCard; isInherited: boolean }
  /** `notesName`: the file that a new one was read from */
  | { kind: "edit"; saving: TemplateSaving; isNew: boolean; notesName?: string }
  | { kind: "create" | "notes" }
  | { kind: "pick"; hasChoice: boolean }
  | { kind: "remove"; card: TemplateCard };

/** The member's templates, and everything that he does with them. */
export function useTemplateManager() {
  const t = useTranslations("settings.templateScreens");
  const preset = useTranslations("common.live.preset");
  const catalog = useAnswer(listMinutesTemplates);
  const mine = useAnswer(listMyTemplates);
  const [errorText, setErrorText] = useState<string | null>(null);
  const [overlay, setOverlay] = useState<Overlay | null>(null);
  /** The control that the overlay was opened from */
  const [opener, setOpener] = useState<HTMLElement | null>(null);
  const [hasResumed, setResumed] = useState(false);
  /** Right after it was made */
  const [created, setCreated] = useState<MinutesTemplate | null>(null);
  const { showSuccess, toast } = useSuccess();

  const { chosen, isSaving, choose } = useTemplateDefault(catalog.data);
  const { favorites, toggle } = useTemplateFavorites(catalog.data);
  const isHere = useIsHere();
  const cards = useMemo(
    () => (catalog.data && mine.data ? templateCards(catalog.data, mine.data, (key) => preset(key)) : []),
    [catalog.data, mine.data, preset],
  );

  const [isUnfolded, setUnfolded] = useState(false);
  /** Nothing disappears under the member's hands. */
  const [touched, setTouched] = useState<readonly string[]>([]);
  const [firstKept, setFirstKept] = useState<readonly string[] | null>(null);
  if (!firstKept && mine.data) setFirstKept(initiallyKept(mine.data));
  const folded = foldedCards(cards, [...(firstKept ?? []), ...touched, ...favorites, chosen ?? ""]);
  const touch = (key: string) => setTouched((keys) => [...keys, key]);

  const open = (next: Overlay | null, from?: HTMLElement | null) => {
    if (from !== undefined) setOpener(from);
    setCreated(null);
    setErrorText(null);
    setOverlay(next);
  };
  const resume = useEffectEvent(async () => {
    const saving = await interruptedTemplate(mine.data ?? []);
    if (saving) setOverlay({ kind: "edit", saving, isNew: saving.getState().stored === null });
    setResumed(true);
  });
  const hasAnswers = catalog.data !== undefined && mine.data !== undefined;
  useEffect(() => {
    if (hasAnswers) void resume();
  }, [hasAnswers]);
  const isLoaded = hasAnswers && hasResumed;

  const make = (text: TemplateText, notesName?: string, from?: HTMLElement | null) => {
    const saving = newTemplate(text, mine.data ?? []);
    open({ kind: "edit", saving, isNew: true, notesName }, from);
  };

  const nameOf = (key: string) => cards.find((card) => card.key === key)?.name ?? created?.name ?? "";
  const failure = catalog.error ?? mine.error;
  return {
    isLoaded,
    loadErrorCode: !hasAnswers && failure ? refusalOf(failure).code : null,
    reload: () => void Promise.all([catalog.refetch(), mine.refetch()]),
    cards,
    inherited: catalog.data && inheritedCard(catalog.data, cards),
    chosen,
    isSaving,
    favorites,
    folded,
    isUnfolded,
    fold(next: boolean) {
      setUnfolded(next);
      if (next) return;
      setTouched([]);
      setFirstKept(initiallyKept(mine.data ?? []));
    },
    errorText,
    toast,
    created,
    forgetCreated: () => setCreated(null),
    overlay,
    opener,
    open,
    close: () => setOverlay(null),
    async choose(key: string) {
      setErrorText(null);
      if (chosen) touch(chosen);
      try {
        if (!(await choose(key))) return;
        showSuccess(
          key === INHERIT_TEMPLATE_KEY ? t("me.inheritPicked") : t("me.picked", { name: nameOf(key) }),
        );
      } catch (error) {
        setErrorText(t("me.defaultFailed", { code: changeErrorCode(error) }));
      }
    },
    toggleFavorite(card: TemplateCard) {
      setErrorText(null);
      touch(card.key);
      toggle(card, isHere).catch((error) =>
        setErrorText(t("me.favoriteFailed", { code: changeErrorCode(error) })),
      );
    },
    async edit(template: MinutesTemplate, from?: HTMLElement | null) {
      const saving = await editTemplate(template, mine.data ?? []);
      open({ kind: "edit", saving, isNew: false }, from);
    },
    make,
    copy({ name, content, writingGuidance, preset: family }: TemplateCard, from?: HTMLElement | null) {
      const copyName = t.plain("me.copyName", { name }).slice(0, TEMPLATE_NAME_MAX_LENGTH);
      make({ name: copyName, content, writingGuidance, preset: family }, undefined, from);
    },
    saved(stored: MinutesTemplate, isNew: boolean) {
      touch(templateKeyText({ personal_template_id: stored.id }));
      setOverlay(null);
      if (isNew) setCreated(stored);
      else showSuccess(t("saved", { name: stored.name }));
    },
    removed({ name }: TemplateCard) {
      setOverlay(null);
      showSuccess(t("deleted", { name }));
    },
  };
}

export type TemplateManager = ReturnType<typeof useTemplateManager>;
