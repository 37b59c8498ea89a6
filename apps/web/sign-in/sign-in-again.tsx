import { clsx } from "clsx";
import { useState } from "react";
import { useTranslations } from "../messages";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { BodyLayer, Modal, Notice, NoticeAction, NoticesOverDialogs, usePageCovered } from "../ui";
import { useSignInCopy } from "./sign-in-copy";
import { SignInScreen } from "./sign-in-gate";

/** For a page that stays although its session has run out: signing in lies over it, when the member finds the time. */
export function SignInAgain() {
  const { state } = useDesktopAuth();
  const { app, auth } = useSignInCopy();
  const t = useTranslations("common.adminInteraction");
  const [isOpen, setOpen] = useState(false);
  const isCovered = usePageCovered();
  if (isOpen) {
    return (
      // Above whatever it was opened over
      <BodyLayer>
        <Modal title={app("name")} closeLabel={t("close")} onClose={() => setOpen(false)}>
          <SignInScreen key={state.epoch} state={state} />
        </Modal>
      </BodyLayer>
    );
  }
  const notice = {
    kind: "signed-out",
    tone: "warn",
    text: auth("pendingExpired"),
    actions: <NoticeAction onClick={() => setOpen(true)}>{auth("signIn")}</NoticeAction>,
  } as const;
  return (
    <>
      <div
        className={clsx(
          isCovered && "opacity-0",
          "fixed top-[max(0.75rem,var(--notices-room))] right-40 left-4 z-30 ml-auto max-w-xl max-sm:top-92 max-sm:right-4 rounded-control shadow-pop",
        )}
      >
        <Notice tone={notice.tone} layout="row" announce="alert" actions={notice.actions}>
          {notice.text}
        </Notice>
      </div>
      <NoticesOverDialogs notices={[notice]} />
    </>
  );
}
