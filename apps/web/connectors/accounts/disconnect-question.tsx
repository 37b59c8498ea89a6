import { disconnectConnector, listConnectors } from "@rurove/api-client/resources/connectors";
import { useTranslations } from "../../messages";
import { useLeftChange } from "../../saving/use-left-change";
import { changed } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { Button, Notice } from "../../ui";

interface DisconnectQuestionProps {
  account: string;
  onCancel: () => void;
  onDone: () => void;
}

export function DisconnectQuestion({ account, onCancel, onDone }: DisconnectQuestionProps) {
  const t = useTranslations("connectors");
  const disconnect = async () => {
    try {
      await disconnectConnector(getApiClient(), account);
    } finally {
      // An answer that got lost has disconnected it all the same.
      changed(listConnectors);
    }
  };
  const { isBusy, error, run } = useLeftChange(disconnect, {
    saved: t("saved"),
    failed: t("personal.failed"),
  });
  return (
    <div className="mt-2.5 flex flex-col gap-2 sm:pl-12">
      {error !== null && (
        <Notice tone="danger" announce="alert">
          {t("personal.failed")}
        </Notice>
      )}
      <Notice
        tone="warn"
        announce="status"
        actions={
          <>
            <Button type="button" autoFocus busy={isBusy} onClick={onCancel}>
              {t("cancel")}
            </Button>
            <Button
              type="button"
              variant="danger"
              busy={isBusy}
              onClick={async () => {
                if (await run()) onDone();
              }}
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
