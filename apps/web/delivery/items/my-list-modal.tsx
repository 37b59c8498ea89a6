import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import { saveItems } from "@rurove/api-client/resources/items";
import { useState } from "react";
import { BookmarkIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { savedChanged } from "../../saved-items/saved-changed";
import { changeOf } from "../../saving/change-texts";
import { useChange } from "../../saving/use-change";
import { refusalOf } from "../../service/refusal";
import { Button, EmptyState } from "../../ui";
import { Outcome } from "../controls/outcome";
import type { SendModalProps } from "../send-modal-props";
import { ItemsDialog } from "./items-dialog";
import { PickItems } from "./pick-items";
import { usePicks } from "./use-picks";

/** The most that the service takes at once */
const MY_LIST_SAVE_BATCH = 100;

interface MyListModalProps extends SendModalProps {
  items: readonly ExternalActionItem[];
  initialItemIds: readonly string[];
}

/** Puts items on the member's own list. Nothing leaves the service. */
export function MyListModal({ items, initialItemIds, ...dialog }: MyListModalProps) {
  const t = useTranslations("connectors.sendTo.myListModal");
  const sendTo = useTranslations("connectors.sendTo");
  const execution = useTranslations("connectors.execution");
  const [saved, setSaved] = useState<ReadonlySet<string>>(
    () => new Set(items.filter((item) => item.saved).map(({ id }) => id)),
  );
  const { isBusy: isSaving, error, forgetError, run } = useChange();
  const [result, setResult] = useState<{ saved: number; refused: number } | null>(null);
  const picks = usePicks(items, ({ id }) => !saved.has(id), {
    initial: initialItemIds,
    onPick() {
      setResult(null);
      forgetError();
    },
  });
  const count = picks.picked.length;

  const save = async () => {
    const ids = picks.picked.map(({ id }) => id);
    const done = await run({
      of: `my list ${ids.join()}`,
      texts: () => changeOf(sendTo("myList"))(),
      ifLost: "again",
      async send(client) {
        const total = { saved: 0, refused: 0 };
        for (let start = 0; start < ids.length; start += MY_LIST_SAVE_BATCH) {
          const answer = await saveItems(client, ids.slice(start, start + MY_LIST_SAVE_BATCH));
          total.saved += answer.saved.length;
          total.refused += answer.refused.length;
          setSaved((now) => new Set([...now, ...answer.saved]));
          // At once: what follows may fail, and these are on the list all the same.
          savedChanged(answer.saved, true);
        }
        return total;
      },
    });
    if (!done) return;
    picks.clear();
    setResult(done.result);
  };

  const refusal = error ? refusalOf(error) : null;
  const outcome = () => {
    if (refusal?.kind === "noAnswer") return <Outcome tone="unsure">{sendTo("unconfirmed")}</Outcome>;
    if (refusal) return <Outcome tone="failed">{`${t("failed")} (${refusal.code})`}</Outcome>;
    if (!result) return null;
    return (
      <>
        <Outcome tone="done">{t("done", { count: result.saved })}</Outcome>
        {result.refused > 0 && <Outcome tone="unsure">{t("refused", { count: result.refused })}</Outcome>}
      </>
    );
  };
  return (
    <ItemsDialog
      title={t("title")}
      busy={isSaving}
      {...dialog}
      hasItems={items.length > 0}
      outlook={count > 0 ? t("willSave", { count }) : t("nothingPicked")}
      outcome={outcome()}
      action={
        <Button
          type="button"
          variant="primary"
          size="lg"
          data-help-anchor="my-list/save:1"
          disabled={count === 0 && !isSaving}
          busy={isSaving}
          onClick={() => void save()}
        >
          {isSaving ? t("saving") : t("save", { count })}
        </Button>
      }
    >
      <p className="phrase text-ink-600">{t("help")}</p>
      {items.length === 0 ? (
        <EmptyState icon={<BookmarkIcon size={24} />} line={execution("noApprovedItems")} />
      ) : (
        <PickItems
          texts="myListModal"
          items={items}
          picks={picks}
          saved={saved}
          disabled={isSaving}
          beginsAt={initialItemIds[0]}
          helpAnchor="my-list/save:2"
        />
      )}
    </ItemsDialog>
  );
}
