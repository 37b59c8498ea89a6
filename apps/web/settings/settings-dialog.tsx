import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { useTranslations } from "../messages";
import { NotHereYetDialog } from "../ui/display/not-here-yet";

export type SettingsSection = "general" | "templates" | "glossary" | "assistant" | "quota" | "connectors";

interface Props {
  open: boolean;
  /** The member closed the dialog. */
  onClose: () => void;
  initialSection?: SettingsSection;
  assistantSurface: AssistantSurface;
}

export function PersonalSettingsDialog({ open, onClose, initialSection }: Props) {
  const t = useTranslations("settings");
  if (!open) return null;
  const title = t(initialSection ? `personalLabels.${initialSection}` : "personalTitle");
  return <NotHereYetDialog title={title} onClose={onClose} />;
}
