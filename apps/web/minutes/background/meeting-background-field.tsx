import { MEETING_CONTEXT_MAX_LENGTH } from "@rurove/api-client/resources/sessions";
import type { ComponentProps } from "react";
import { CheckIcon, FolderIcon, PencilIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, FormField, TextArea } from "../../ui";
import { contextLength } from "./context-length";

interface MeetingBackgroundFieldProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
  onBlur?: () => void;
  /** While the text is the member's own */
  hint: string;
  folderBackground?: string;
  /** Of the earlier meeting that this one continues */
  linkedBackground?: string | null;
  textarea?: ComponentProps<"textarea">;
  /** The only field of a sheet, which has its name as the title */
  inSheet?: boolean;
}

const ORIGINS = {
  linked: { Icon: CheckIcon, text: "fromLinked" },
  folder: { Icon: FolderIcon, text: "fromFolder" },
  rewritten: { Icon: PencilIcon, text: "rewritten" },
} as const;

/** What the recognition and the minutes should know about a meeting, and where that text comes from. */
export function MeetingBackgroundField({
  label,
  value,
  onChange,
  onBlur,
  hint,
  folderBackground = "",
  linkedBackground = null,
  textarea,
  inSheet,
}: MeetingBackgroundFieldProps) {
  const t = useTranslations("common.meetingBackground");
  const length = contextLength(value);
  const isTooLong = length > MEETING_CONTEXT_MAX_LENGTH;
  const origin = originOf(value, folderBackground, linkedBackground);
  const { Icon, text } = origin ? ORIGINS[origin] : {};
  const canRestore = folderBackground !== "" && value !== folderBackground && origin !== "linked";

  return (
    <div className="flex flex-col items-start gap-1 *:first:w-full">
      <FormField
        label={label}
        labelHidden={inSheet}
        hint={
          <span className="flex items-start gap-1.5">
            {isTooLong ? (
              <span className="text-danger-600">{t("tooLong", { max: MEETING_CONTEXT_MAX_LENGTH })}</span>
            ) : (
              <>
                {Icon && <Icon size={14} className="mt-0.5 flex-none" />}
                <span>{text ? t(text) : hint}</span>
              </>
            )}
            <span className={`num ml-auto whitespace-nowrap pl-3 ${isTooLong ? "text-danger-600" : ""}`}>
              {t("count", { count: length, max: MEETING_CONTEXT_MAX_LENGTH })}
            </span>
          </span>
        }
      >
        <TextArea
          rows={5}
          data-autofocus={inSheet ? "" : undefined}
          // Narrow lines make more of them: the example is read whole.
          className="max-sm:min-h-48"
          placeholder={t("placeholder")}
          aria-label={label}
          aria-invalid={isTooLong || undefined}
          value={value}
          onChange={(event) => onChange(event.target.value)}
          onBlur={onBlur}
          {...textarea}
        />
      </FormField>
      {canRestore && (
        <Button type="button" variant="ghost" className="-ml-3" onClick={() => onChange(folderBackground)}>
          {t("restore")}
        </Button>
      )}
    </div>
  );
}

function originOf(value: string, folder: string, linked: string | null): keyof typeof ORIGINS | null {
  if (value === "") return null;
  if (value === linked) return "linked";
  if (folder === "") return null;
  return value === folder ? "folder" : "rewritten";
}
