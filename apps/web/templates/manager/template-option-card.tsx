import { clsx } from "clsx";
import { type ReactNode, useId } from "react";
import { EyeIcon, StarToggleIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Badge, Button, IconButton } from "../../ui";
import { ChosenMark } from "../choice/template-cards";

interface TemplateOptionCardProps {
  value: string;
  name: string;
  icon?: ReactNode;
  tag?: "mine" | "org";
  description: ReactNode;
  isChosen: boolean;
  onChoose: () => void;
  star?: { isOn: boolean; onToggle: () => void };
  onPreview?: (opener: HTMLElement) => void;
  /** The menu of what else can be done */
  more?: ReactNode;
}

/** One template, to be chosen with a press anywhere on it. */
export function TemplateOptionCard({
  value,
  name,
  icon,
  tag,
  description,
  isChosen,
  onChoose,
  star,
  onPreview,
  more,
}: TemplateOptionCardProps) {
  const t = useTranslations("settings.templateScreens");
  const id = useId();
  return (
    <label
      data-template={value}
      className={clsx(
        "flex min-h-[132px] min-w-0 cursor-pointer flex-col gap-1 rounded-card border px-3.5 pt-3 pb-2 transition-colors has-[input:focus-visible]:outline-2 has-[input:focus-visible]:outline-brand-600 has-[input:focus-visible]:outline-offset-2 max-sm:min-h-28",
        isChosen
          ? "border-brand-600 bg-brand-soft ring-1 ring-brand-600 ring-inset"
          : "border-ink-200 hover:border-ink-300 hover:bg-ink-50",
      )}
    >
      <input
        type="radio"
        name="default-template"
        value={value}
        className="sr-only"
        checked={isChosen}
        aria-labelledby={`${id}-name`}
        aria-describedby={`${id}-description`}
        onChange={onChoose}
      />
      <span className="flex min-h-[26px] items-center gap-2">
        {icon && <span className="flex-none text-ink-600">{icon}</span>}
        <b id={`${id}-name`} title={name} className={clsx("font-semibold", star && "truncate")}>
          {name}
        </b>
        {tag && (
          <Badge tone={tag === "mine" ? "brand" : "neutral"}>
            {t(`me.${tag === "mine" ? "tagMine" : "tagOrg"}`)}
          </Badge>
        )}
        {star && (
          <IconButton
            size="sm"
            label={t(star.isOn ? "me.starOn" : "me.starOff", { name })}
            aria-pressed={star.isOn}
            className="-my-1 -mr-1.5 ml-auto bg-transparent! max-sm:min-h-touch max-sm:min-w-touch"
            onClick={star.onToggle}
          >
            <StarToggleIcon
              size={18}
              filled={star.isOn}
              className={star.isOn ? "text-warn-500" : undefined}
            />
          </IconButton>
        )}
      </span>
      <span id={`${id}-description`} className="phrase text-ink-600 text-xs">
        {description}
      </span>
      <span className="mt-auto flex min-h-8 items-center gap-1.5">
        {isChosen ? <ChosenMark /> : <i className="size-[18px] rounded-full border border-ink-300" />}
        {isChosen && <span className="font-semibold text-brand-700 text-xs">{t("me.inUse")}</span>}
        <span className="-mr-2 ml-auto flex items-center">
          {onPreview && (
            <Button
              type="button"
              variant="ghost"
              size="sm"
              className="max-sm:min-h-touch"
              aria-label={`${name}: ${t("preview")}`}
              onClick={({ currentTarget }) => onPreview(currentTarget)}
            >
              <EyeIcon size={14} />
              {t("preview")}
            </Button>
          )}
          {more}
        </span>
      </span>
    </label>
  );
}
