import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import { useMemo, useRef } from "react";
import { useLocale } from "use-intl";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { reviewPath } from "../../lib/paths";
import { useSteadyActions } from "../../lib/use-steady-actions";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { Button, EmptyState, ErrorNoticeWithRetry, Notice, noticeActionLook, Skeleton } from "../../ui";
import { AccountLine } from "../controls/account-line";
import { DeliveryDialog } from "../controls/delivery-dialog";
import { ReconnectBand } from "../controls/reconnect-band";
import { PickList } from "../items/pick-list";
import type { IssueTrackerSendModalProps } from "../send-modal-props";
import { IssueTrackerContext } from "./issue-tracker-context";
import { rememberedProject } from "./model/item-draft";
import { isPickable, itemSendState } from "./model/item-send-state";
import { stillMissing } from "./model/missing-marks";
import { canSend } from "./model/pending-operations";
import { TRACKER_PROJECT_FIELD } from "./model/tracker-fields";
import { ProjectBar } from "./project-bar";
import { IssueItemRow } from "./rows/issue-item-row";
import { SendHistory } from "./send-history";
import { useIssueSending } from "./use-issue-sending";
import { usePickedCsv } from "./use-picked-csv";
import { useSendingOutlook } from "./use-sending-outlook";

/** Turns approved items into issues at Backlog or Jira. */
export function IssueTrackerSendModal(props: IssueTrackerSendModalProps) {
  const { sessionId, initialItemIds, onClose, returnFocus } = props;
  const t = useTranslations("connectors.execution");
  const locale = useLocale();
  const body = useRef<HTMLDivElement>(null);
  const dialog = useIssueSending(props);
  const { sending, view, project, drafts, errors, missing, unconfirmed, isRunning, options } = dialog;
  const next = useSendingOutlook(dialog);
  const csv = usePickedCsv(sessionId, dialog);

  // The file no longer has what is on screen.
  const { pick, change, chooseProject } = useSteadyActions({
    pick(...picked: Parameters<typeof sending.pick>) {
      csv.forgetOutcome();
      sending.pick(...picked);
    },
    change(...changed: Parameters<typeof sending.change>) {
      csv.forgetOutcome();
      sending.change(...changed);
    },
    chooseProject(...chosen: Parameters<typeof sending.chooseProject>) {
      csv.forgetOutcome();
      sending.chooseProject(...chosen);
    },
  });

  const isLocked = isRunning || unconfirmed !== null || !view || !canSend(view);
  const tracker = useMemo(
    () =>
      view && {
        account: view.account,
        folderId: view.project_id,
        project: project.value,
        // Nothing more comes after a failure; what was chosen before stays.
        options: options.data ?? (options.isError ? {} : undefined),
        earlier: view.previous_results,
        canChange: canSend(view),
        isLocked,
        pick,
        change,
      },
    [view, project.value, options.data, options.isError, isLocked, pick, change],
  );

  const send = async () => {
    csv.forgetOutcome();
    await sending.send();
    const field = body.current?.querySelector<HTMLElement>("[aria-invalid=true]:enabled");
    if (field) field.focus();
    else body.current?.querySelector("[data-refused]")?.scrollIntoView({ block: "center" });
  };

  const isAskedAbout = ({ id }: ExternalActionItem) =>
    !isRunning && unconfirmed !== null && unconfirmed.operations.some(({ item_id }) => item_id === id);
  const picks = {
    canPick: (item: ExternalActionItem) =>
      isPickable(itemSendState(item, errors[item.id] ?? null)) && !isAskedAbout(item),
    isPicked: (item: ExternalActionItem) => picks.canPick(item) && drafts[item.id]?.isPicked === true,
    pick: (items: readonly ExternalActionItem[], isPicked: boolean) =>
      pick(
        items.map(({ id }) => id),
        isPicked,
      ),
  };

  const kind = view?.account.provider ?? "backlog";
  const { loadFailure } = dialog;
  return (
    <DeliveryDialog
      title={view ? t("createIn", { kind, provider: connectorProviderLabels[kind] }) : t("title")}
      busy={isRunning}
      canLeave
      onClose={onClose}
      returnFocus={returnFocus}
      outlook={next?.outlook}
      outcome={csv.outcome ?? next?.outcome}
      actions={
        next && (
          <>
            {csv.button}
            <Button
              type="button"
              variant="primary"
              size="lg"
              data-help-anchor="send/items:2"
              busy={isRunning || next.isPreparing || csv.isExporting}
              disabled={!next.canPress}
              onClick={() => void send()}
            >
              {next.action}
            </Button>
          </>
        )
      }
    >
      <div ref={body} className="flex flex-col gap-3">
        {loadFailure && (
          <ErrorNoticeWithRetry
            message={
              <>
                {t("loadFailed")} {loadFailure.status !== null && t("errorCode", { code: loadFailure.code })}
              </>
            }
            retryLabel={t("reload")}
            onRetry={dialog.reload}
          />
        )}
        {!view && !loadFailure && (
          <div role="status" aria-label={t("loading")} className="flex flex-col gap-3">
            <Skeleton className="h-9 w-80 max-w-full" />
            {[1, 2, 3].map((row) => (
              <Skeleton key={row} className="h-24" />
            ))}
          </div>
        )}
        {view && tracker && (
          <IssueTrackerContext value={tracker}>
            <AccountLine account={view.account} />
            {!view.connectors_enabled && <Notice tone="warn">{t("connectorsDisabled")}</Notice>}
            {view.connectors_enabled && !view.can_execute && (
              <Notice
                layout="row"
                actions={
                  <AppLink href={reviewPath(locale, sessionId)} onClick={onClose} {...noticeActionLook}>
                    {t("openLatest")}
                  </AppLink>
                }
              >
                {t("oldVersion")}
              </Notice>
            )}
            {view.account.connection !== "connected" && (
              <ReconnectBand
                line={t("accountReconnect", {
                  kind,
                  account: view.account.label || view.account.account_address,
                })}
                provider={kind}
                onLeave={onClose}
              />
            )}
            {view.items.length === 0 ? (
              <EmptyState line={t("noApprovedItems")} />
            ) : (
              <ProjectBar
                project={project}
                isRemembered={project.value === rememberedProject(view).value}
                options={options.data}
                hasFailed={options.isError}
                isMissing={view.items.some(({ id }) => {
                  const draft = drafts[id];
                  return draft && stillMissing(missing[id], draft).includes(TRACKER_PROJECT_FIELD[kind]);
                })}
                disabled={isLocked}
                onProject={chooseProject}
                onReload={() => void options.refetch()}
              />
            )}
            <PickList items={view.items} picks={picks} disabled={isLocked} beginsAt={initialItemIds[0]}>
              {(item) => {
                const draft = drafts[item.id];
                return (
                  draft && (
                    <IssueItemRow
                      key={item.id}
                      item={item}
                      draft={draft}
                      error={errors[item.id] ?? null}
                      marks={missing[item.id]}
                      isUnconfirmed={isAskedAbout(item)}
                      isMixed={next?.mixed.includes(item.type) ?? false}
                    />
                  )
                );
              }}
            </PickList>
            {view.results.length > 0 && <SendHistory results={view.results} kind={kind} />}
          </IssueTrackerContext>
        )}
      </div>
    </DeliveryDialog>
  );
}
