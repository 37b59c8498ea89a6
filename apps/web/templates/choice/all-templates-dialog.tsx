import { clsx } from "clsx";
import { useState } from "react";
import { EyeIcon, StarToggleIcon } from "../../icons";
import { openTemplateSettings } from "../../lib/settings-events";
import { useIsHere } from "../../lib/use-is-here";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { Button, IconButton, Notice, ResponsiveDialog } from "../../ui";
import { ChosenMark, sectionsInOneLine } from "./template-cards";
import type { TemplateChoice } from "./template-choices";
import { TemplatePreviewDialog } from "./template-preview-dialog";
import type { TemplateSelection } from "./use-template-selection";

interface AllTemplatesDialogProps {
  templates: TemplateSelection;
  onClose: () => void;
}

/** Every template, the starred ones first. A press picks one and closes. */
export function AllTemplatesDialog({ templates, onClose }: AllTemplatesDialogProps) {
  const { choices, favorites } = templates;
  const t = useTranslations("common.review.postStop");
  const [previewed, setPreviewed] = useState<TemplateChoice | null>(null);
  // Cards stay where they are while the stars in them are pressed.
  const [starred] = useState(favorites);
  const [hasStarFailed, setStarFailed] = useState(false);
  const isHere = useIsHere();
  const toggleStar = (template: TemplateChoice) => {
    setStarFailed(false);
    templates.toggleFavorite(template, isHere).catch(() => setStarFailed(true));
  };

  const groups = [
    { id: "favorites", list: starred.flatMap((key) => choices.find((choice) => choice.key === key) ?? []) },
    ...(["mine", "company", "rurove"] as const).map((id) => ({
      id,
      list: choices.filter(({ key, origin }) => origin === id && !starred.includes(key)),
    })),
  ] as const;
  const hasOwn = choices.some(({ origin }) => origin === "mine");
  return (
    <ResponsiveDialog
      phone={useIsPhone()}
      title={t("allTemplates")}
      closeLabel={t("close")}
      onClose={onClose}
    >
      <div className="flex flex-col gap-4">
        {hasStarFailed && (
          <Notice tone="danger" announce="alert">
            {t("favoriteFailed")}
          </Notice>
        )}
        {groups.map(({ id, list }) => {
          const asksForOwn = id === "mine" && !hasOwn;
          return (
            (list.length > 0 || asksForOwn) && (
              <section key={id} aria-label={t(`source.${id}`)}>
                <h3 className="mb-2 font-medium text-ink-600 text-xs">{t(`source.${id}`)}</h3>
                {asksForOwn && (
                  <p className="flex flex-wrap items-center gap-x-2 text-ink-600">
                    {t("mineHint")}
                    <Button type="button" variant="ghost" onClick={openTemplateSettings}>
                      {t("mineCreate")}
                    </Button>
                  </p>
                )}
                <ul className="grid grid-cols-[repeat(auto-fill,minmax(15rem,1fr))] gap-3">
                  {list.map((template) => (
                    <TemplateEntry
                      key={template.key}
                      template={template}
                      templates={templates}
                      onPick={() => {
                        templates.choose(template.key);
                        onClose();
                      }}
                      onStar={() => toggleStar(template)}
                      onPreview={() => setPreviewed(template)}
                    />
                  ))}
                </ul>
              </section>
            )
          );
        })}
      </div>
      {previewed && <TemplatePreviewDialog template={previewed} onClose={() => setPreviewed(null)} />}
    </ResponsiveDialog>
  );
}

interface TemplateEntryProps {
  template: TemplateChoice;
  templates: TemplateSelection;
  onPick: () => void;
  onStar: () => void;
  onPreview: () => void;
}

function TemplateEntry({ template, templates, onPick, onStar, onPreview }: TemplateEntryProps) {
  const { key, name } = template;
  const t = useTranslations("common.review.postStop");
  const isChosen = template === templates.chosen;
  const isFavorite = templates.favorites.includes(key);
  return (
    <li
      className={clsx(
        "relative flex flex-col rounded-card border px-3.5 pt-3 pb-2 transition-colors",
        isChosen
          ? "border-brand-600 bg-brand-soft ring-1 ring-brand-600 ring-inset"
          : "border-ink-200 hover:border-ink-300 hover:bg-ink-50",
      )}
    >
      {/* Covers the card; the other buttons lie over it. */}
      <button
        type="button"
        aria-pressed={isChosen}
        className="absolute inset-0 rounded-card"
        aria-label={name}
        data-autofocus={isChosen || undefined}
        onClick={onPick}
      />
      <div className="flex items-start gap-2">
        <div className="pointer-events-none min-w-0 flex-1">
          <b className="wrap-anywhere font-semibold">{name}</b>
          <p className="truncate text-ink-600 text-xs">{sectionsInOneLine(template)}</p>
        </div>
        <IconButton
          size="sm"
          label={t(isFavorite ? "favoriteRemove" : "favoriteAdd", { name })}
          className="relative -mt-1 -mr-1.5"
          onClick={onStar}
        >
          <StarToggleIcon
            size={18}
            filled={isFavorite}
            className={isFavorite ? "text-warn-500" : undefined}
          />
        </IconButton>
      </div>
      <div className="mt-1.5 flex items-center justify-between">
        {isChosen ? <ChosenMark /> : <i className="size-[18px] rounded-full border border-ink-300" />}
        <Button
          type="button"
          variant="ghost"
          size="sm"
          className="relative -mr-1"
          aria-label={t("previewTitle", { name })}
          onClick={onPreview}
        >
          <EyeIcon />
          {t("preview")}
        </Button>
      </div>
    </li>
  );
}
