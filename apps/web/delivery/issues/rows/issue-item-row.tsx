import type { SendState } from "@rurove/api-client/resources/connectors";
import { clsx } from "clsx";
import { memo } from "react";
import { connectorProviderLabels } from "../../../connectors/connector-providers";
import { CheckIcon, ChevronDownIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { Badge, Button, Checkbox } from "../../../ui";
import { CauseNotice } from "../../controls/cause-notice";
import { CreatedElsewhereBadges } from "../../controls/created-elsewhere-badges";
import { SpokenHints } from "../../controls/spoken-hints";
import { UncertainNotice } from "../../controls/uncertain-notice";
import { CatalogSelect } from "../fields/catalog-select";
import { IssueFieldsEditor } from "../fields/issue-fields-editor";
import { useIssueTracker } from "../issue-tracker-context";
import type { ItemDraft } from "../model/item-draft";
import { isPickable, itemSendState, type OperationError } from "../model/item-send-state";
import { type MissingMarks, stillMissing } from "../model/missing-marks";
import type { ProjectItem } from "../model/project-view";
import { TRACKER_ISSUE_TYPE_FIELD, toValueList } from "../model/tracker-fields";
import { RowError } from "./row-error";
import { RowOutcome } from "./row-outcome";

interface IssueItemRowProps {
  item: ProjectItem;
  draft: ItemDraft;
  error: OperationError | null;
  marks: MissingMarks | undefined;
  /** Sent with the request that nobody has answered */
  isUnconfirmed: boolean;
  isMixed: boolean;
}

const below = "col-start-2 -col-end-1 mt-2 min-w-0";

/** One item of the minutes on its way to an issue. Box, words, type and details keep their columns in all rows. */
export const IssueItemRow = memo(function IssueItemRow({
  item,
  draft,
  error,
  marks,
  isUnconfirmed,
  isMixed,
}: IssueItemRowProps) {
  const t = useTranslations("connectors.execution");
  const exported = useTranslations("connectors.sendTo.csvModal")("exportedBadge");
  const { account, project, options, canChange, isLocked, pick, change } = useIssueTracker();
  const kind = account.provider;
  const provider = connectorProviderLabels[kind];
  const { title, result, sentBy } = item;

  const state = itemSendState(item, error);
  const canPick = isPickable(state) && !isUnconfirmed;
  const isPicked = canPick && draft.isPicked;
  const canEdit = canPick && canChange;
  const isOpen = isPicked && canEdit && draft.isOpen;
  const missing = stillMissing(marks, draft);
  const onDraft = (edit: Partial<ItemDraft>) => change(item.id, edit);

  const getOutcome = (): SendState | undefined => {
    if (state === "uncertain" || isUnconfirmed) return "unknown";
    const isKnown = state === "created" || state === "in_flight" || (state === "failed" && !canChange);
    return isKnown ? result?.state : undefined;
  };
  const outcome = getOutcome();

  const typeField = TRACKER_ISSUE_TYPE_FIELD[kind];
  // Once its last field is answered, the service has to look at it again.
  const isAnswered = error?.kind === "invalid_data" && marks !== undefined && missing.length === 0;
  // The band above the rows says it for all of them.
  const isTold = error?.kind === "reconnect_required" && account.connection !== "connected";
  const ownError = error && error.kind !== "uncertain" && !isAnswered && !isTold ? error : null;

  return (
    <section
      aria-label={title}
      data-pick={item.id}
      className={clsx(
        "grid grid-cols-[16px_minmax(0,1fr)] items-center gap-x-3 py-2 pr-3 pl-4 max-sm:py-3",
        "min-h-13 sm:grid-cols-[16px_minmax(0,1fr)_176px_136px]",
        isOpen && "bg-ink-50",
      )}
    >
      <div className="flex justify-center max-sm:self-start max-sm:pt-1">
        {canPick && (
          <Checkbox
            aria-label={t("pickRow", { provider, title })}
            className="relative before:absolute before:-inset-3.5 before:content-['']"
            checked={draft.isPicked}
            disabled={isLocked}
            onChange={({ target }) => pick([item.id], target.checked)}
          />
        )}
        {state === "created" && <CheckIcon size={16} strokeWidth={2.4} className="text-ok-600" />}
        {state === "no_source" && (
          <span aria-hidden="true" className="text-ink-500">
            —
          </span>
        )}
      </div>
      <div
        className={clsx("min-w-0", !canPick && state !== "uncertain" && state !== "held" && "sm:col-end-3")}
      >
        <div className="flex flex-wrap items-center gap-x-1.5 gap-y-0.5">
          <p
            title={title}
            className={clsx(
              "wrap-anywhere line-clamp-2 [word-break:auto-phrase]",
              canPick ? "font-medium" : "text-ink-600",
            )}
          >
            {title}
          </p>
          <CreatedElsewhereBadges item={item} />
          {item.csv_exported?.includes(kind) && <Badge tone="approved">{exported}</Badge>}
        </div>
        <SpokenHints item={item} />
        {state === "no_source" && <p className="phrase text-ink-600 text-xs">{t("noSource")}</p>}
      </div>
      {canEdit && (
        <div
          className={clsx(
            "flex items-center gap-1 sm:contents",
            isPicked ? "col-start-2 mt-2 sm:mt-0" : "max-sm:hidden",
          )}
        >
          <div className="min-w-0 flex-1">
            <CatalogSelect
              aria-label={t("issueTypeFor", { kind, title })}
              className={isPicked ? "max-sm:h-touch" : "border-transparent bg-transparent text-ink-500"}
              aria-invalid={missing.includes(typeField) || undefined}
              value={toValueList(draft.config[typeField])[0] ?? ""}
              options={options && (options.issue_types ?? [])}
              emptyLabel={t("issueType", { kind })}
              disabled={isLocked || !project}
              onValue={(value) => onDraft({ config: { ...draft.config, [typeField]: value } })}
            />
          </div>
          {isPicked && (
            <Button
              type="button"
              variant="ghost"
              size="sm"
              className="justify-self-end max-sm:min-h-touch"
              aria-expanded={isOpen}
              onClick={() => onDraft({ isOpen: !isOpen })}
            >
              {t(isOpen ? "closeFields" : "openFields")}
              <ChevronDownIcon size={14} className={clsx("text-ink-500", isOpen && "rotate-180")} />
            </Button>
          )}
        </div>
      )}
      {outcome && (
        <div className="max-sm:col-start-2 max-sm:mt-1 sm:col-span-2">
          <RowOutcome result={{ ...result, state: outcome }} />
          {sentBy && <p className="mt-0.5 text-ink-600 text-xs">{t("sentBy", { name: sentBy })}</p>}
        </div>
      )}

      {state === "uncertain" && (
        <div className={below}>
          <UncertainNotice kind={kind} code={error?.code} detail={error?.message ?? result?.error} />
        </div>
      )}
      {state === "failed" && isPicked && canEdit && (
        <div className={below}>
          <CauseNotice tone="warn" title={t("previousFailed")}>
            <p>{t("previousFailedHint", { kind })}</p>
          </CauseNotice>
        </div>
      )}
      {ownError && (
        <div data-refused="" className={below}>
          <RowError error={ownError} missing={missing} />
        </div>
      )}
      {isOpen && (
        <div className={below}>
          <IssueFieldsEditor
            item={item}
            draft={draft}
            missing={missing}
            isMixed={isMixed}
            isExplained={ownError !== null && missing.includes("reconciliation")}
            onDraft={onDraft}
          />
        </div>
      )}
    </section>
  );
});
