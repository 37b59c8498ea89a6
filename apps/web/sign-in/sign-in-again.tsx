import { useState } from "react";
import { useTranslations } from "../messages";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { Modal, Notice, NoticeAction } from "../ui";
import { useSignInCopy } from "./sign-in-copy";
import { SignInScreen } from "./sign-in-gate";

/** For a page that stays although its session has run out: signing in lies over it, when the member finds the time. */
export function SignInAgain() {
  const { state } = useDesktopAuth();
  const { app, auth } = useSignInCopy();
  const t = useTranslations("common.adminInteraction");
  const [isOpen, setOpen] = useState(false);
  if (isOpen) {
    return (
      <Modal title={app("name")} closeLabel={t("close")} onClose={() => setOpen(false)}>
        <SignInScreen key={state.epoch} state={state} />
      </Modal>
    );
  }
  return (
    <div className="fixed top-3 right-40 left-4 z-30 ml-auto max-w-xl max-sm:top-92 max-sm:right-4 rounded-control shadow-pop">
      <Notice
        tone="warn"
        layout="row"
        announce="alert"
        actions={<NoticeAction onClick={() => setOpen(true)}>{auth("signIn")}</NoticeAction>}
      >
        {auth("pendingExpired")}
      </Notice>
    </div>
  );
}
