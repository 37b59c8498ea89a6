import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { loadedLater } from "../lib/loaded-later";
import type { SettingsSection } from "./section-keys";
import { useOfferedSections } from "./use-offered-sections";

interface Props {
  open: boolean;
  /** The member closed the dialog. */
  onClose: () => void;
  initialSection?: SettingsSection;
  assistantSurface: AssistantSurface;
}

const SettingsScreen = loadedLater(() => import("./settings-screen"));

export function PersonalSettingsDialog({ open, ...screen }: Props) {
  const offered = useOfferedSections(open);
  return open && <SettingsScreen offered={offered} {...screen} />;
}
