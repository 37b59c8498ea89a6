import { type ReactNode, useEffect, useId, useRef } from "react";
import { useLocale } from "use-intl";
import { ChevronDownIcon, ChevronUpIcon, OrganizationIcon, PlusIcon } from "../../icons";
import { UnreadWords } from "../../kept-here/unread-words";
import { formatLongDate, useDisplayTimeZone } from "../../lib/format";
import type { EditorListeners } from "../../lib/use-telling";
import { useTranslations } from "../../messages";
import { Button, ErrorNoticeWithRetry, Notice, Skeleton, Snackbar } from "../../ui";
import { INHERIT_TEMPLATE_KEY, templateKeyText } from "../choice/template-keys";
import { templateSections } from "../format/template-sections";
import { KEPT_TEMPLATE } from "../workbench/kept-template";
import { ManagerOverlay } from "./manager-overlay";
import { TemplateActions } from "./template-actions";
import type { TemplateCard } from "./template-cards";
import { TemplateOptionCard } from "./template-option-card";
import { useNotesOffer } from "./use-notes-offer";
import { type TemplateManager, useTemplateManager } from "./use-template-manager";

/** Long enough to decide whether the new template is to be used from now on */
const CREATED_MS = 8000;

interface PersonalTemplateManagerProps extends EditorListeners {
  /** Stands below, and comes with the cards, which would push it away. */
  children: ReactNode;
}

/** Where a member chooses what minutes begin with, and makes templates of his own. */
export function PersonalTemplateManager({ children, ...listeners }: PersonalTemplateManagerProps) {
  const t = useTranslations("settings.templateScreens");
  const personal = useTranslations("settings.personalMinutes");
  const manager = useTemplateManager();
  const offer = useNotesOffer();
  const { isLoaded, loadErrorCode, chosen, errorText, created, inherited } = manager;
  const titleId = useId();
  const createCard = useRef<HTMLButtonElement>(null);

  return (
    <section>
      <h3 id={titleId} className="font-semibold text-md">
        {personal("templatesTitle")}
      </h3>
      {loadErrorCode ? (
        <div className="mt-3">
          <ErrorNoticeWithRetry
            message={t("loadFailed", { code: loadErrorCode })}
            retryLabel={t("retry")}
            onRetry={manager.reload}
          />
        </div>
      ) : (
        <>
          <p className="phrase mt-0.5 mb-4 max-w-[420px] text-ink-600">{t("me.hint")}</p>
          {errorText && (
            <div className="mb-4">
              <Notice tone="danger" announce="alert">
                {errorText}
              </Notice>
            </div>
          )}
          <UnreadWords place={KEPT_TEMPLATE} className="mb-4" />
          <div className="@container">
            <div
              role="radiogroup"
              aria-labelledby={titleId}
              aria-busy={!isLoaded || manager.isSaving}
              className="grid gap-3 @min-[30rem]:grid-cols-2 @min-[42rem]:grid-cols-3"
            >
              {isLoaded ? (
                <>
                  <TemplateOptionCard
                    value={INHERIT_TEMPLATE_KEY}
                    name={t("me.inheritName")}
                    icon={<OrganizationIcon />}
                    description={
                      <>
                        {t("me.inheritBody")}
                        {inherited && (
                          <b className="block font-semibold">
                            {t("me.inheritNow", { name: inherited.name })}
                          </b>
                        )}
                      </>
                    }
                    isChosen={chosen === INHERIT_TEMPLATE_KEY}
                    onChoose={() => void manager.choose(INHERIT_TEMPLATE_KEY)}
                    onPreview={
                      inherited &&
                      ((opener) => manager.open({ kind: "view", card: inherited, isInherited: true }, opener))
                    }
                  />
                  <Cards manager={manager} />
                  <button
                    ref={createCard}
                    type="button"
                    onClick={() =>
                      manager.open(
                        offer.isOffered ? { kind: "create" } : { kind: "pick", hasChoice: false },
                        createCard.current,
                      )
                    }
                    className="flex min-h-[132px] flex-col items-center justify-center gap-1 rounded-card border border-ink-300 border-dashed p-3 text-center hover:bg-ink-50"
                  >
                    <PlusIcon size={20} className="text-ink-600" />
                    <b className="font-semibold">{t("me.createCard")}</b>
                    <span className="phrase text-ink-600 text-xs">
                      {t(offer.isOffered ? "me.createCardBody" : "me.createCardBodyNoAi")}
                    </span>
                  </button>
                </>
              ) : (
                [1, 2, 3, 4, 5, 6].map((place) => <Skeleton key={place} className="h-[132px] rounded-card" />)
              )}
            </div>
          </div>
          <div className="phrase mt-3 flex flex-col gap-1 text-ink-600 text-xs">
            {chosen === INHERIT_TEMPLATE_KEY && <p>{t("me.folderNote")}</p>}
            <p>{t("me.starNote")}</p>
          </div>
        </>
      )}
      {(isLoaded || loadErrorCode) && children}
      <ManagerOverlay manager={manager} blocked={offer.blocked} hasChoice={offer.isOffered} {...listeners} />
      {manager.toast}
      <Snackbar
        notice={
          created && {
            key: 0,
            message: t("saved", { name: created.name }),
            undoLabel: t("me.useThis"),
            onUndo: () => void manager.choose(templateKeyText({ personal_template_id: created.id })),
          }
        }
        duration={CREATED_MS}
        closeLabel={t("close")}
        onDismiss={manager.forgetCreated}
        wrap
      />
    </section>
  );
}

/** The member's own, some of them folded away, then everybody's. */
function Cards({ manager }: { manager: TemplateManager }) {
  const t = useTranslations("settings.templateScreens");
  const { cards, folded, isUnfolded } = manager;
  const toggle = useRef<HTMLButtonElement>(null);
  /** After unfolding, the first card that wasn't there before */
  const firstNew = useRef<string>(null);
  useEffect(() => {
    const key = firstNew.current;
    firstNew.current = null;
    if (isUnfolded && key)
      toggle.current?.parentElement?.querySelector<HTMLElement>(`input[value="${CSS.escape(key)}"]`)?.focus();
  }, [isUnfolded]);

  const own = cards.filter(({ origin }) => origin === "mine");
  const shown = isUnfolded ? own : own.filter((card) => !folded.includes(card));
  const Chevron = isUnfolded ? ChevronUpIcon : ChevronDownIcon;
  return (
    <>
      {shown.map((card) => (
        <Card key={card.key} card={card} manager={manager} />
      ))}
      {(folded.length > 0 || isUnfolded) && (
        <Button
          ref={toggle}
          type="button"
          variant="ghost"
          aria-expanded={isUnfolded}
          className="col-span-full justify-self-start max-sm:min-h-touch"
          onClick={() => {
            firstNew.current = folded[0]?.key ?? null;
            manager.fold(!isUnfolded);
          }}
        >
          <Chevron size={14} />
          {isUnfolded ? t("me.showLess") : t("me.showMore", { count: folded.length })}
        </Button>
      )}
      {cards
        .filter(({ origin }) => origin !== "mine")
        .map((card) => (
          <Card key={card.key} card={card} manager={manager} />
        ))}
    </>
  );
}

function Card({ card, manager }: { card: TemplateCard; manager: TemplateManager }) {
  const t = useTranslations("settings.templateScreens");
  const locale = useLocale();
  const timeZone = useDisplayTimeZone();
  const { key, origin, name, template, content, preset } = card;
  return (
    <TemplateOptionCard
      value={key}
      name={name}
      tag={origin === "rurove" ? undefined : origin}
      description={
        template
          ? t("metaRow", {
              count: templateSections(content).length,
              date: formatLongDate(template.updated_at, locale, timeZone),
            })
          : t(`me.purpose.${preset}`)
      }
      isChosen={key === manager.chosen}
      onChoose={() => void manager.choose(key)}
      star={{ isOn: manager.favorites.includes(key), onToggle: () => manager.toggleFavorite(card) }}
      onPreview={(opener) => manager.open({ kind: "view", card, isInherited: false }, opener)}
      more={
        origin === "mine" &&
        template && (
          <TemplateActions
            name={name}
            onOpen={manager.forgetCreated}
            onEdit={() => manager.edit(template, null)}
            onDuplicate={() => manager.copy(card, null)}
            onRemove={() => manager.open({ kind: "remove", card }, null)}
          />
        )
      }
    />
  );
}
