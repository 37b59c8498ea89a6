import type { AskingClient } from "@rurove/api-client/create-client";
import type { ConnectorOptions } from "@rurove/api-client/resources/connectors";
import {
  type BlockedOperation,
  type BoundExternalActionsView,
  type ExternalActionItem,
  type ExternalActionsOutcome,
  type ExternalActionsPreview,
  executeExternalActions,
  getExternalActionsForBinding,
  listExternalActions,
  previewExternalActions,
  type TrackerOperation,
} from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { newRequestId } from "../../lib/request-id";
import { createStore, type Store } from "../../lib/store";
import { notArrivedAt } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { underWay } from "../../saving/under-way";
import { changed } from "../../service/changed";
import { refusalOf } from "../../service/refusal";
import { type IssueDrafts, movedTo, withChange, withDefaults, withNewItems } from "./model/issue-drafts";
import { type ChosenProject, type ItemDraft, rememberedProject } from "./model/item-draft";
import { isPickable, itemSendState, type OperationError } from "./model/item-send-state";
import type { MissingMarks } from "./model/missing-marks";
import { operationOf, type PendingOperation, pendingOperations } from "./model/pending-operations";
import { type ProjectView, projectView } from "./model/project-view";
import { TRACKER_PROJECT_FIELD } from "./model/tracker-fields";

type ByItem<Value> = Readonly<Record<string, Value>>;
type ExecuteRequest = Parameters<typeof executeExternalActions>[2];

interface Failure {
  text: "validateFailed" | "executeRejected" | "acceptanceUnknown" | "nothingSent";
  /** The service's own word, if it has answered */
  code: string | undefined;
}

interface IssueSendingState {
  view: ProjectView | null;
  project: ChosenProject;
  drafts: IssueDrafts;
  errors: ByItem<OperationError>;
  /** What the member, or the service, says is missing or wrong */
  missing: ByItem<MissingMarks>;
  isRunning: boolean;
  /** Sent, and not known to be accepted: only the very same request may ask again. */
  unconfirmed: ExecuteRequest | null;
  /** Why the last press came to nothing; missing fields speak for themselves */
  failure: Failure | null;
  accepted: {
    summary: ExternalActionsOutcome["summary"];
    linkCount: number;
    itemIds: readonly string[];
  } | null;
}

interface IssueSendingOptions {
  client: AskingClient;
  sessionId: string;
  version: number;
  bindingId: string;
  isFirstPicked: (item: ExternalActionItem, tracker: Tracker) => boolean;
}

export interface IssueSending extends Store<IssueSendingState> {
  /** Takes what has been read. */
  follow(view: BoundExternalActionsView): void;
  /** The account is gone, and with it the view that would say so. */
  cutOff(): void;
  /** Takes what the tracker offers in a project. */
  offer(project: string, options: ConnectorOptions): void;
  chooseProject(project: ChosenProject): void;
  pick(itemIds: readonly string[], isPicked: boolean): void;
  change(itemId: string, change: Partial<ItemDraft>): void;
  pending(): PendingOperation[];
  /** Creates what is picked, or asks what became of the last request. */
  send(): Promise<void>;
}

const failureOf = (text: Failure["text"], error: unknown): Failure => {
  const { status, code } = refusalOf(error);
  return { text, code: status === null ? undefined : code };
};

const without = <Value>(all: ByItem<Value>, ids: readonly string[]): ByItem<Value> =>
  Object.fromEntries(Object.entries(all).filter(([id]) => !ids.includes(id)));

const PROJECT_FIELDS = Object.values(TRACKER_PROJECT_FIELD);

/** Turns the items of one version of the minutes into issues at one account, each of them once. */
export function createIssueSending({
  client,
  sessionId,
  version,
  bindingId,
  isFirstPicked,
}: IssueSendingOptions): IssueSending {
  const store = createStore<IssueSendingState>({
    view: null,
    project: { value: "", label: "" },
    drafts: {},
    errors: {},
    missing: {},
    isRunning: false,
    unconfirmed: null,
    failure: null,
    accepted: null,
  });
  const { getState, set } = store;
  /** What the service has told, for whichever project */
  let told: BoundExternalActionsView | null = null;
  let offered: { project: string; options: ConnectorOptions } | null = null;

  const show = (view: BoundExternalActionsView) => {
    told = view;
    set({ view: projectView(view, getState().project.value) });
  };
  const putDrafts = (drafts: IssueDrafts) => {
    const { view, project } = getState();
    if (!view) return;
    const options = offered?.project === project.value ? offered.options : {};
    set({ drafts: withDefaults(drafts, view, options) });
  };
  const changeDrafts = (ids: readonly string[], change: Partial<ItemDraft>) =>
    putDrafts(withChange(getState().drafts, ids, change));

  const readAnew = () => {
    changed(getExternalActionsForBinding, sessionId);
    changed(listExternalActions, sessionId);
  };

  /** Opens the rows whose fields are asked for. Without a project they have nothing to offer. */
  const mark = (lacking: readonly { id: string; keys: readonly string[] }[]) => {
    const { drafts, missing } = getState();
    set({
      missing: {
        ...missing,
        ...Object.fromEntries(
          lacking.flatMap(({ id, keys }) => (drafts[id] ? [[id, { keys, draft: drafts[id] }]] : [])),
        ),
      },
    });
    changeDrafts(
      lacking.filter(({ keys }) => !keys.some((key) => PROJECT_FIELDS.includes(key))).map(({ id }) => id),
      { isOpen: true },
    );
  };

  const takeBlocked = (blocked: readonly BlockedOperation[], operations: readonly TrackerOperation[]) => {
    const ids = operations.map(({ item_id }) => item_id);
    set({
      errors: {
        ...without(getState().errors, ids),
        ...Object.fromEntries(blocked.map(({ item_id, error }) => [item_id, error])),
      },
      missing: without(getState().missing, ids),
    });
    mark(
      blocked
        .filter(({ missing_fields }) => missing_fields.length > 0)
        .map(({ item_id, missing_fields }) => ({ id: item_id, keys: missing_fields })),
    );
    // The account tells it for all of them.
    if (blocked.some(({ error }) => error.kind === "reconnect_required")) readAnew();
  };

  /** Until the service has been asked, nobody may create them again. */
  const takeAccepted = (operations: readonly TrackerOperation[]) => {
    const { errors } = getState();
    const isAccepted = ({ id }: ExternalActionItem) =>
      !errors[id] && operations.some(({ item_id }) => item_id === id);
    if (!told) return;
    const items = told.items.map((item) =>
      isAccepted(item) ? { ...item, result: { id: "", state: "pending" as const } } : item,
    );
    show({ ...told, items });
  };

  const execute = async (request: ExecuteRequest, linkCount: number) => {
    set({ unconfirmed: request });
    try {
      const { summary, blocked } = await sendChange(
        {
          of: `issues ${sessionId}`,
          texts,
          send: (whole) => executeExternalActions(whole, sessionId, request),
          // It carries a key of its own.
          ifLost: "again",
        },
        // `send` tells what comes of it.
        () => true,
      );
      const itemIds = request.operations.map(({ item_id }) => item_id);
      set({ unconfirmed: null, accepted: { summary, linkCount, itemIds } });
      if (blocked) takeBlocked(blocked, request.operations);
      takeAccepted(request.operations);
    } catch (error) {
      const { status } = refusalOf(error);
      if (status === null || status >= 500) {
        set({ failure: failureOf("acceptanceUnknown", error) });
        return;
      }
      set({ unconfirmed: null, failure: failureOf("executeRejected", error) });
    }
    readAnew();
  };

  const texts = () => notArrivedAt(getState().project.label, told?.session_title ?? "")();

  const sendPicked = async () => {
    const pending = sending.pending();
    const operations = pending
      .filter(({ missing }) => missing.length === 0)
      .map((operation) => operationOf(bindingId, operation));
    set({ missing: {} });
    mark(
      pending
        .filter(({ missing }) => missing.length > 0)
        .map(({ item, missing }) => ({ id: item.id, keys: missing })),
    );
    if (operations.length === 0) return;

    set({ accepted: null });
    const request = { version, operations };
    let preview: ExternalActionsPreview;
    try {
      preview = await previewExternalActions(client, sessionId, request);
    } catch (error) {
      set({ failure: failureOf("validateFailed", error) });
      // The minutes or the account may have changed meanwhile.
      if (refusalOf(error).status !== null) readAnew();
      return;
    }
    const { blocked, operations: runnable, fingerprint, link_count } = preview;
    takeBlocked(blocked, operations);
    if (runnable.length > 0)
      await execute({ ...request, fingerprint, request_key: newRequestId() }, link_count);
    else {
      // What they have become meanwhile says why.
      readAnew();
      if (!blocked.some(({ missing_fields }) => missing_fields.length > 0))
        set({ failure: { text: "nothingSent", code: undefined } });
    }
  };

  const sending: IssueSending = {
    getState,
    subscribe: store.subscribe,
    follow(view) {
      const { view: last, unconfirmed, isRunning, drafts } = getState();
      if (!last) set({ project: rememberedProject(view) });
      const { project } = getState();
      show(view);
      const isPicked = (item: ExternalActionItem) => isFirstPicked(item, view.account.provider);
      putDrafts(withNewItems(drafts, view, project, isPicked));
      // Its items could still be created when it was sent. Where one no longer can, the request has arrived.
      const isPartOfIt = ({ id }: ExternalActionItem) =>
        unconfirmed?.operations.some(({ item_id }) => item_id === id);
      if (!isRunning && view.items.some((item) => isPartOfIt(item) && !isPickable(itemSendState(item, null))))
        set({ unconfirmed: null, failure: null });
    },
    cutOff() {
      if (!told) return;
      show({ ...told, account: { ...told.account, connection: "not_connected" } });
      set({ failure: null });
    },
    offer(project, options) {
      offered = { project, options };
      putDrafts(getState().drafts);
    },
    chooseProject(project) {
      const { drafts, errors } = getState();
      if (!told) return;
      set({
        project,
        missing: {},
        errors: Object.fromEntries(Object.entries(errors).filter(([, { kind }]) => kind !== "invalid_data")),
        failure: null,
        accepted: null,
      });
      show(told);
      putDrafts(movedTo(project, drafts, told));
    },
    pick(itemIds, isPicked) {
      set({ failure: null, accepted: null });
      changeDrafts(itemIds, { isPicked });
    },
    change(itemId, change) {
      if (change.isOpen === undefined) set({ failure: null, accepted: null });
      changeDrafts([itemId], change);
    },
    pending() {
      const { view, drafts, errors } = getState();
      return view ? pendingOperations({ view, drafts, errors }) : [];
    },
    async send() {
      const { isRunning, view, unconfirmed } = getState();
      if (isRunning || !view) return;
      set({ isRunning: true, failure: null });
      const running = unconfirmed ? execute(unconfirmed, 0) : sendPicked();
      underWay().follow(
        running.then(() => getState().failure === null),
        { texts, isWaitedFor: store.isWatched, again: sending.send },
      );
      await running;
      set({ isRunning: false });
    },
  };
  return sending;
}
