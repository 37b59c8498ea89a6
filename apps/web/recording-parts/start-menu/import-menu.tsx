import type { NewSessionContext } from "@rurove/api-client/resources/sessions";
import { type ReactNode, useId } from "react";
import { DocumentIcon, UploadIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { MenuPanel, MenuRowContent, menuRowLook } from "../../ui";

export type ImportChoice = "audio-paused" | "upload-audio" | "import-transcript";

/** What can be imported; an incident leaves the entry in its place. */
export function importChoicesOf(options: NewSessionContext): ImportChoice[] {
  const choices: ImportChoice[] = [];
  if (options.import_audio_reason === "incident") choices.push("audio-paused");
  else if (options.import_audio !== false) choices.push("upload-audio");
  if (options.capabilities.import_transcript === true) choices.push("import-transcript");
  return choices;
}

interface ImportMenuProps {
  anchor: HTMLElement;
  choices: readonly ImportChoice[];
  /** The page that takes what is imported */
  hrefOf: (source: Exclude<ImportChoice, "audio-paused">) => string;
  onClose: () => void;
}

export function ImportMenu({ anchor, choices, hrefOf, onClose }: ImportMenuProps) {
  const t = useTranslations("common.sessions");
  const incident = useTranslations("common.incident");
  const entries: Record<ImportChoice, () => ReactNode> = {
    "audio-paused": () => (
      <DisabledMenuItem icon={<UploadIcon />} label={t("uploadAudio")} note={incident("paused")} />
    ),
    "upload-audio": () => (
      <LinkMenuItem
        href={hrefOf("upload-audio")}
        icon={<UploadIcon />}
        label={t("uploadAudio")}
        note={t("uploadAudioFormats")}
      />
    ),
    "import-transcript": () => (
      <LinkMenuItem
        href={hrefOf("import-transcript")}
        icon={<DocumentIcon />}
        label={t("importTranscript")}
        note={t("importTranscriptFormats")}
      />
    ),
  };
  return (
    <MenuPanel anchor={anchor} label={t("importMenu")} width={296} onClose={onClose}>
      {choices.map((choice) => (
        <div key={choice} className="contents">
          {entries[choice]()}
        </div>
      ))}
    </MenuPanel>
  );
}

interface MenuItemProps {
  icon: ReactNode;
  label: string;
  note: string;
}

function LinkMenuItem({ href, icon, label, note }: MenuItemProps & { href: string }) {
  const [labelId, noteId] = [useId(), useId()];
  return (
    <AppLink
      href={href}
      role="menuitem"
      aria-labelledby={labelId}
      aria-describedby={noteId}
      {...menuRowLook({ className: "min-h-touch" })}
    >
      <MenuRowContent lead={icon} hint={<span id={noteId}>{note}</span>}>
        <span id={labelId}>{label}</span>
      </MenuRowContent>
    </AppLink>
  );
}

/** Stays in its place and says why it cannot be used. */
function DisabledMenuItem({ icon, label, note }: MenuItemProps) {
  return (
    // biome-ignore lint/a11y/useFocusableInteractive: it does nothing, so it takes no focus
    <div role="menuitem" aria-disabled="true" {...menuRowLook({ className: "min-h-touch" })}>
      <MenuRowContent lead={icon} hint={note}>
        {label}
      </MenuRowContent>
    </div>
  );
}
