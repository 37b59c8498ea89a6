import { type ReactNode, useEffect, useId, useLayoutEffect, useRef } from "react";
import { CloseIcon } from "../icons";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { BesidePanel, IconButton, SidePanel, useEscape, useReturnFocus } from "../ui";
import { AudienceField } from "./form/audience-field";
import { PasscodeField } from "./form/passcode-field";
import { PeopleField } from "./form/people-field";
import { ShareActions } from "./form/share-actions";
import { ShareFormProvider, useShareForm } from "./form/share-form";
import { useQuestion } from "./form/use-question";
import { LinkBox } from "./link/link-box";
import { ShareTitle } from "./share-dialog";
import type { Share } from "./use-share";

interface BesideLiveShareProps {
  share: Share;
  /** The words while they come */
  children: ReactNode;
}

/** Who else may follow a meeting while it runs. The meeting goes on beside it, and stays in use. */
export function BesideLiveShare({ share, children }: BesideLiveShareProps) {
  const isPhone = useIsPhone();
  const panel = share.isOpen && (
    <ShareFormProvider share={share} touch={isPhone}>
      <LiveSharePanel />
    </ShareFormProvider>
  );
  return <BesidePanel panel={panel}>{children}</BesidePanel>;
}

const TYPING = "input, textarea, select, [contenteditable]";

function LiveSharePanel() {
  const t = useTranslations("common.sharing");
  const { isActive, settings, share } = useShareForm();
  const question = useQuestion();
  const titleId = useId();
  const panel = useRef<HTMLElement>(null);
  useEffect(() => {
    // The press that opened it leads on here, but nobody is taken away from what he types.
    if (!document.activeElement?.matches(TYPING)) panel.current?.focus();
  }, []);

  useEscape((pressedIn) => {
    // Who types elsewhere has a use of his own for the key.
    if (!panel.current?.contains(pressedIn) && pressedIn.closest?.(TYPING)) return;
    if (question) question.cancel();
    else share.close();
  });

  return (
    <SidePanel
      ref={panel}
      tabIndex={-1}
      aria-labelledby={titleId}
      onFocus={useReturnFocus()}
      className="relative overflow-y-auto overflow-x-hidden outline-none md:w-86 md:flex-none"
    >
      {/* In a low window all of it scrolls. */}
      <div inert={question !== null} className="flex min-h-72 flex-1 flex-col">
        <header className="flex flex-none items-center gap-2 py-1.5 pr-1.5 pl-4">
          <h2 id={titleId} className="min-w-0 flex-1 font-semibold">
            <ShareTitle>{t("liveTitle")}</ShareTitle>
          </h2>
          <IconButton label={t("close")} className="max-sm:size-touch" onClick={share.close}>
            <CloseIcon size={18} />
          </IconButton>
        </header>
        <div className="flex min-h-0 flex-1 flex-col gap-3.5 overflow-y-auto overscroll-contain px-4 pt-1 pb-4">
          <AudienceField />
          <PeopleField />
          {!isActive && settings.audience === "guest" && <PasscodeField />}
          <LinkBox footnote={t("liveEnds")} />
          {!isActive && <p className="phrase text-ink-600 text-xs">{t("liveHistory")}</p>}
        </div>
        <footer className="flex-none border-ink-200 border-t px-4 py-3">
          <ShareActions />
        </footer>
      </div>
      {question && <PanelQuestion {...question} />}
    </SidePanel>
  );
}

/** Covers the panel alone: what is said meanwhile can be read. */
function PanelQuestion({ title, body, actions }: NonNullable<ReturnType<typeof useQuestion>>) {
  const titleId = useId();
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => box.current?.querySelector<HTMLElement>("[data-autofocus]")?.focus(), []);
  return (
    <div className="absolute inset-0 flex items-end bg-overlay/40 p-2">
      <div
        ref={box}
        role="alertdialog"
        aria-labelledby={titleId}
        onFocus={useReturnFocus()}
        className="w-full rounded-card bg-surface p-4 shadow-pop"
      >
        <h3 id={titleId} className="mb-2 font-semibold text-md">
          {title}
        </h3>
        {body}
        <div className="mt-4">{actions}</div>
      </div>
    </div>
  );
}
