import { FOLDER_COLORS } from "@rurove/api-client/resources/projects";
import { clsx } from "clsx";
import { folderColorClassOf } from "../../folder-choice/folder-color";
import { CheckIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Notice } from "../../ui";
import { SettingSection } from "./setting-section";
import type { FolderColorChoice } from "./use-folder-color";

/** The ground of the folder's meetings in the calendar. */
export function ColorSetting({ choice: { color, choose, hasFailed } }: { choice: FolderColorChoice }) {
  const t = useTranslations("common.projects.color");
  return (
    <SettingSection
      title={t("label")}
      actions={
        <button
          type="button"
          aria-pressed={color === null}
          onClick={() => choose(null)}
          className="min-h-7 rounded-pill border border-ink-300 bg-surface px-3 font-medium text-xs hover:bg-ink-100 aria-pressed:border-brand-600 aria-pressed:bg-brand-soft aria-pressed:text-brand-700 max-sm:px-4"
        >
          {t("none")}
        </button>
      }
    >
      <div className="mt-2 flex flex-wrap justify-between gap-1 max-sm:grid max-sm:grid-cols-[repeat(5,44px)] max-sm:gap-x-2 max-sm:gap-y-2.5">
        {FOLDER_COLORS.map((own) => (
          <button
            key={own}
            type="button"
            aria-pressed={own === color}
            aria-label={t(`names.${own}`)}
            title={t(`names.${own}`)}
            onClick={() => choose(own)}
            className={clsx(
              "grid size-8 forced-color-adjust-none place-items-center rounded-full ring-1 ring-ink-500/30 ring-inset hover:ring-ink-400 aria-pressed:shadow-[0_0_0_2px_var(--color-surface),0_0_0_4px_var(--color-brand-600)] max-sm:size-11",
              folderColorClassOf(own),
            )}
          >
            {own === color && <CheckIcon size={18} />}
          </button>
        ))}
      </div>
      <p className="phrase mt-2 text-ink-600 text-xs">{t("hint")}</p>
      {hasFailed && (
        <div className="mt-2">
          <Notice tone="danger" announce="alert">
            {t("saveFailed")}
          </Notice>
        </div>
      )}
    </SettingSection>
  );
}
