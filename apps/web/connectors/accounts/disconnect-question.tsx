import { useTranslations } from "../../messages";
import { Button, Notice } from "../../ui";
import type { Disconnecting } from "./use-disconnecting";

export function DisconnectQuestion({ disconnecting }: { disconnecting: Disconnecting }) {
  const t = useTranslations("connectors");
  const { account, state, isBusy } = disconnecting;
  return (
    <div className="mt-2.5 flex flex-col gap-2 sm:pl-12">
      {state === "failed" && (
        <Notice tone="danger" announce="alert">
          {t("personal.failed")}
        </Notice>
      )}
      <Notice
        tone="warn"
        announce="status"
        actions={
          <>
            <Button type="button" autoFocus busy={isBusy} onClick={disconnecting.forget}>
              {t("cancel")}
            </Button>
            <Button
              type="button"
              variant="danger"
              busy={isBusy}
              onClick={() => account && disconnecting.disconnect(account)}
            >
              {t("personal.disconnect")}
            </Button>
          </>
        }
      >
        {t("personal.disconnectHelp")}
      </Notice>
    </div>
  );
}
