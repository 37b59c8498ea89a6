import { disconnectConnector, listConnectors } from "@rurove/api-client/resources/connectors";
import { useTranslations } from "../../messages";
import { wordsNow } from "../../saving/change-texts";
import { useChange } from "../../saving/use-change";
import { changed } from "../../service/changed";
import { ignoreGone } from "../../service/refusal";
import { Button, Notice } from "../../ui";

interface DisconnectQuestionProps {
  account: string;
  /** As the member knows it */
  name: string;
  onCancel: () => void;
  onDone: () => void;
}

export function DisconnectQuestion({ account, name, onCancel, onDone }: DisconnectQuestionProps) {
  const t = useTranslations("connectors");
  const { isBusy, error, run } = useChange();
  const disconnect = async () => {
    const isDone = await run({
      of: `account ${account}`,
      texts: () => ({ failed: wordsNow("connectors.personal")("notDisconnected", { name }) }),
      send: (client) => disconnectConnector(client, account).catch(ignoreGone),
      ifLost: "again",
      onDone: () => changed(listConnectors),
    });
    if (isDone) onDone();
  };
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
            <Button type="button" variant="danger" busy={isBusy} onClick={() => void disconnect()}>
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
