import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { useEffect, useEffectEvent, useId, useState } from "react";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { askConsent } from "../navigation/leaving/ask-consent";
import { useLeaveGuard } from "../navigation/leaving/use-leave-guard";
import { ErrorBoundary, InfoTip, ScreenDialog, TabRail, useDiscardGuard } from "../ui";
import { StakesProvider, useStakes } from "./at-stake";
import { DEFAULT_SECTION, SETTINGS_SECTIONS, type SettingsSection } from "./section-keys";
import { SectionList } from "./section-list";
import { SECTIONS } from "./sections";
import type { OfferedSections } from "./use-offered-sections";

interface SettingsScreenProps {
  offered: OfferedSections;
  initialSection?: SettingsSection;
  assistantSurface: AssistantSurface;
  onClose: () => void;
}

/** Frames the sections, and asks before one of them is left with something that isn't saved. */
export default function SettingsScreen({
  offered,
  initialSection,
  assistantSurface,
  onClose,
}: SettingsScreenProps) {
  const t = useTranslations("settings");
  const common = useTranslations("common");
  const isPhone = useIsPhone();
  const panelId = useId();
  const { stake, discardAll, report } = useStakes();
  useLeaveGuard(stake, async (proceed, cancel) => {
    if (!stake || !(await askConsent(stake))) return cancel();
    discardAll();
    proceed();
  });

  const [chosen, choose] = useState(initialSection ?? null);
  const [isListWanted, wantList] = useState(isPhone && !initialSection);
  const isOffered = (key: SettingsSection) => (offered as Partial<Record<string, boolean>>)[key] ?? true;
  // What is known later changes no places any more.
  const [places] = useState(() => SETTINGS_SECTIONS.filter(isOffered));
  const sections = places.map((key) => ({ key, absent: !isOffered(key) }));
  const isGone = chosen !== null && !sections.some(({ key, absent }) => key === chosen && !absent);
  const section = chosen && !isGone ? chosen : DEFAULT_SECTION;
  const isList = isPhone && (isListWanted || isGone);

  const { askBefore, discardDialog } = useDiscardGuard({
    dirty: stake === "unsaved",
    busy: stake === "busy",
    copy: { body: t("navigation.unsaved") },
  });
  const leave = (go: () => void) =>
    askBefore(() => {
      discardAll();
      go();
    });
  const open = (next: SettingsSection) =>
    leave(() => {
      choose(next);
      wantList(false);
    });
  const openRequested = useEffectEvent(() => initialSection && open(initialSection));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another request while the dialog is open
  useEffect(() => void openRequested(), [initialSection]);

  const { describes, explains, isHeaded, Content } = SECTIONS[section];
  const label = t(`personalLabels.${section}`);
  const leadsBack = isPhone && !isList;
  return (
    <ScreenDialog
      title={leadsBack ? label : t("personalTitle")}
      closeLabel={t(leadsBack ? "personalBack" : "close")}
      leadsBack={leadsBack}
      busy={stake === "busy"}
      onClose={() => leave(leadsBack ? () => wantList(true) : onClose)}
      view={isList ? "list" : "section"}
    >
      <div className="flex h-full">
        {!isPhone && (
          <div
            data-app-tour="settings-sections"
            className="scroller-3 w-[200px] flex-none border-ink-200 border-r py-3"
          >
            <TabRail
              label={t("personalTitle")}
              value={section}
              items={sections.map(({ key, absent }) => {
                const { icon: Icon } = SECTIONS[key];
                return {
                  id: key,
                  absent,
                  label: t(`personalLabels.${key}`),
                  icon: <Icon size={18} />,
                  "data-app-tour-section": key,
                };
              })}
              onRequest={open}
              panelId={panelId}
              disabled={stake === "busy"}
            />
          </div>
        )}
        {isList ? (
          <SectionList sections={sections} left={chosen} onOpen={open} />
        ) : (
          <div
            id={panelId}
            {...(!isPhone && { role: "tabpanel", "aria-labelledby": `${panelId}-tab-${section}` })}
            data-surface-body=""
            className="scroller-4 sm:scroller-6 min-w-0 flex-1 overflow-x-hidden overscroll-contain pt-3 pb-6 sm:pt-5 sm:pb-8"
          >
            {isHeaded && !isPhone && (
              <div className="flex items-center gap-1.5">
                <h3 className="font-semibold text-md">{label}</h3>
                {explains && <InfoTip label={label}>{common(explains)}</InfoTip>}
              </div>
            )}
            {describes && <p className="phrase mt-0.5 mb-4 text-ink-600">{t(`personalDesc.${describes}`)}</p>}
            <StakesProvider value={report}>
              <ErrorBoundary key={section}>
                <Content surface={assistantSurface} />
              </ErrorBoundary>
            </StakesProvider>
          </div>
        )}
      </div>
      {discardDialog}
    </ScreenDialog>
  );
}
