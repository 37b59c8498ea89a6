import type { ItemType } from "@rurove/desktop-contract/paths";
import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { Outcome } from "../controls/outcome";
import { type ItemSendState, isPickable, itemSendState } from "./model/item-send-state";
import { stillMissing } from "./model/missing-marks";
import { canSend, mixedTypes } from "./model/pending-operations";
import { RequestSummary } from "./request-summary";
import type { useIssueSending } from "./use-issue-sending";

/** What the next press will do, and what the last one has done: for the foot of the dialog and its button. */
export function useSendingOutlook(dialog: ReturnType<typeof useIssueSending>) {
  const t = useTranslations("connectors.execution");
  const {
    view,
    project,
    pending,
    unconfirmed,
    isRunning,
    failure,
    accepted,
    options,
    missing,
    drafts,
    errors,
  } = dialog;
  if (!view || view.items.length === 0) return null;

  const kind = view.account.provider;
  const lacking = pending.filter((operation) => operation.missing.length > 0).length;
  // Most of what is missing is filled in as soon as the tracker has said what it offers.
  const isPreparing = lacking > 0 && options.isFetching;
  const linking = pending.filter(
    ({ missing: own, draft }) => own.length === 0 && draft.reconciliation === "existing",
  ).length;
  const creating = pending.length - linking - (isPreparing ? 0 : lacking);

  // What is missing is marked on screen.
  const isAsking = view.items.some(({ id }) => {
    const draft = drafts[id];
    return draft?.isPicked && stillMissing(missing[id], draft).length > 0;
  });
  const action = (): string => {
    if (isRunning) return t("creating");
    if (unconfirmed) return t("checkAcceptance");
    if (creating === 0 && linking > 0) return t("link", { count: linking });
    if (creating === 0 && lacking > 0 && !isAsking) return t("showMissing");
    return t("create", { count: creating || lacking });
  };

  const headline = (): string => {
    // The notice above the items may be out of sight.
    if (!view.connectors_enabled) return t("connectorsDisabled");
    if (!view.can_execute) return t("oldVersion");
    if (view.account.connection !== "connected") return t("errors.reconnect_required");
    if (pending.length === 0) return t("nothingPending");
    if (!project.value) return t("chooseProjectFirst");
    if (creating > 0)
      return t("pendingInProject", { kind, project: project.label || project.value, count: creating });
    if (linking > 0) return t("willLink", { kind, count: linking });
    return t(options.isError ? "optionsFailed" : "nothingReady");
  };
  const states = view.items.map((item) => itemSendState(item, errors[item.id] ?? null));
  const heldBack = states.filter((state) => state === "uncertain").length;
  const hasRun = view.items.some(({ result }) => result?.state === "sent" || result?.state === "failed");
  const hints = [
    creating > 0 && linking > 0 && t("willLink", { kind, count: linking }),
    creating + linking > 0 && lacking > 0 && !isPreparing && t("lacking", { count: lacking }),
    hasRun && canSend(view) && states.some(isPickable) && t("runHelp", { kind }),
    heldBack > 0 && t("heldBack", { count: heldBack }),
  ].filter((hint) => hint !== false);

  const problem = (): ReactNode => {
    if (unconfirmed) return t("acceptanceUnknown");
    if (failure) return t(failure.text);
    return isAsking && t(project.value ? "missingFields" : "chooseProjectFirst");
  };
  const told = !isRunning && problem();
  /** How many of the last request have ended so */
  const countOf = (end: ItemSendState) =>
    view.items.filter((item, index) => accepted?.itemIds.includes(item.id) && states[index] === end).length;
  const failed = countOf("failed");
  const uncertain = countOf("uncertain");

  return {
    isPreparing,
    mixed: mixedTypes(kind, pending) as readonly ItemType[],
    action: action(),
    canPress: unconfirmed !== null || pending.length > 0,
    outlook: (
      <>
        {headline()}
        {hints.map((hint) => (
          <span key={hint} className="block font-normal text-ink-600 text-xs">
            {hint}
          </span>
        ))}
      </>
    ),
    outcome: (accepted || told) && (
      <>
        {accepted?.summary && (
          <RequestSummary summary={accepted.summary} linkCount={accepted.linkCount} kind={kind} />
        )}
        {accepted && !told && failed + uncertain === 0 && <Outcome tone="done">{t("accepted")}</Outcome>}
        {failed > 0 && <Outcome tone="failed">{t("notCreated", { count: failed })}</Outcome>}
        {uncertain > 0 && <Outcome tone="unsure">{t("heldBack", { count: uncertain })}</Outcome>}
        {told && (
          <Outcome tone={unconfirmed ? "unsure" : "failed"}>
            {told}
            {failure?.code && <p className="num text-xs">{t("errorCode", { code: failure.code })}</p>}
          </Outcome>
        )}
      </>
    ),
  };
}
