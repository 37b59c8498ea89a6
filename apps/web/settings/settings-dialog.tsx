import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { lazy, Suspense } from "react";
import type { SettingsSection } from "./section-keys";
import { useOfferedSections } from "./use-offered-sections";

interface Props {
  open: boolean;
  /** The member closed the dialog. */
  onClose: () => void;
  initialSection?: SettingsSection;
  assistantSurface: AssistantSurface;
}

/** No window begins with them. */
const SettingsScreen = lazy(() => import("./settings-screen"));

export function PersonalSettingsDialog({ open, ...screen }: Props) {
  const offered = useOfferedSections(open);
  return open ? (
    <Suspense>
      <SettingsScreen offered={offered} {...screen} />
    </Suspense>
  ) : null;
}
