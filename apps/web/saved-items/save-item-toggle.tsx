import { clsx } from "clsx";
import { BookmarkIcon } from "../icons";
import { useTranslations } from "../messages";
import { Button, IconButton } from "../ui";
import { RemovalQuestion } from "./removal-question";
import { type SavedChoice, useSaveToggle } from "./use-save-toggle";

interface SaveItemToggleProps extends SavedChoice {
  /** A pill at the end of a row, a bookmark alone, or a button as wide as its place */
  look?: "pill" | "icon" | "block";
}

/** Puts one item on the member's own list, or takes it off. Whether it is there comes from the record around it. */
export function SaveItemToggle({ look = "pill", ...choice }: SaveItemToggleProps) {
  const { isSaved } = choice;
  const t = useTranslations("common.savedItems");
  const toggle = useSaveToggle(choice);
  const { isBusy, hasFailed, wouldBeLost } = toggle;
  const name = isBusy ? t("saving") : t(isSaved ? "savedName" : "save");
  const button = { "aria-pressed": isSaved, onClick: toggle.press };
  const bookmark = (size?: number) => <BookmarkIcon size={size} fill={isSaved ? "currentColor" : "none"} />;
  const error = hasFailed && t("error");

  return (
    <>
      {look === "icon" && (
        <span className="relative z-1 inline-grid">
          <IconButton
            {...button}
            label={name}
            size="sm"
            title={t(isSaved ? "savedHint" : "saveHint")}
            className={clsx(
              "not-hover:aria-pressed:bg-transparent max-sm:-m-1.5 max-sm:size-touch",
              isBusy && "opacity-60",
            )}
            onBlur={toggle.forgetFailure}
          >
            {bookmark(18)}
          </IconButton>
          {error && (
            <span
              role="alert"
              className="absolute top-full right-0 w-max rounded-tag bg-surface px-2 py-1 text-danger-600 text-xs shadow-pop"
            >
              {error}
            </span>
          )}
        </span>
      )}
      {look === "pill" && (
        <>
          <button
            type="button"
            {...button}
            aria-label={name}
            aria-disabled={isBusy || undefined}
            title={isSaved ? t("remove") : name}
            className="relative inline-flex h-8 items-center gap-1.5 justify-self-end whitespace-nowrap rounded-pill pr-3 pl-2.25 font-medium text-ink-600 text-xs hover:bg-ink-100 hover:text-ink-900 aria-disabled:bg-transparent aria-disabled:text-ink-500 aria-pressed:bg-brand-soft aria-pressed:text-brand-700"
          >
            {bookmark()}
            {isBusy ? name : t(isSaved ? "savedShort" : "saveShort")}
          </button>
          {error && (
            <p role="alert" className="col-span-full text-right text-danger-600 text-xs">
              {error}
            </p>
          )}
        </>
      )}
      {look === "block" && (
        <div className="grid gap-1">
          <Button type="button" size="lg" busy={isBusy} {...button}>
            {bookmark()}
            {name}
          </Button>
          {error && (
            <p role="alert" className="text-danger-600 text-xs">
              {error}
            </p>
          )}
        </div>
      )}
      {wouldBeLost && (
        <RemovalQuestion wouldBeLost={wouldBeLost} onAgree={toggle.agree} onClose={toggle.keep} />
      )}
    </>
  );
}
