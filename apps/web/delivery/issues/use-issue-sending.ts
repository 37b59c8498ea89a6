import { getConnectorOptions } from "@rurove/api-client/resources/connectors";
import { getExternalActionsForBinding } from "@rurove/api-client/resources/external-actions";
import { useEffect, useState } from "react";
import { useSelected } from "../../lib/store";
import { mayPass, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { useAnswer } from "../../service/use-answer";
import type { IssueTrackerSendModalProps } from "../send-modal-props";
import { isOnItsWay } from "../sending/destination-results";
import { needsReconnect } from "../sending/needs-reconnect";
import type { ProjectView } from "./model/project-view";
import { openIssueSending } from "./open-issue-sending";

const FOLLOW_EVERY_MS = 3000;

type Minutes = Pick<IssueTrackerSendModalProps, "sessionId" | "version" | "bindingId" | "initialItemIds">;

/**
 * A colleague's issue is followed, too: until it has ended, nobody else can make it. So is what was only just accepted,
 * and hasn't been read yet.
 */
const isUnderWay = ({ results, items }: ProjectView): boolean =>
  [...results, ...items.flatMap(({ result = {}, elsewhere = [] }) => [result, ...elsewhere])].some(
    isOnItsWay,
  );

/** What can be sent to one account, what the member does about it, and what becomes of it. */
export function useIssueSending({ sessionId, version, bindingId, initialItemIds }: Minutes) {
  const [sending] = useState(() =>
    openIssueSending({
      client: getApiClient(),
      sessionId,
      version,
      bindingId,
      isFirstPicked({ id, type, elsewhere = [] }, tracker) {
        if (initialItemIds.length > 0) return initialItemIds.includes(id);
        // A colleague may have made an issue of it, in the very same project.
        return type === "task" && !elsewhere.some(({ provider }) => provider === tracker);
      },
    }),
  );
  const state = useSelected(sending, (now) => now);
  const { view, project } = state;

  const answer = useAnswer(getExternalActionsForBinding, sessionId, version, bindingId);
  const { data, dataUpdatedAt, error, errorUpdatedAt, refetch } = answer;
  useEffect(() => {
    if (data) sending.follow(data);
  }, [sending, data]);
  useEffect(() => {
    if (error)
      void needsReconnect(getApiClient(), bindingId, error).then((isSo) => {
        if (isSo) sending.cutOff();
      });
  }, [sending, bindingId, error]);
  const isRefused = error !== null && !mayPass(refusalOf(error));
  // biome-ignore lint/correctness/useExhaustiveDependencies: an answer that says the same as the last is followed too
  useEffect(() => {
    if (!view || !isUnderWay(view) || isRefused) return;
    const timer = setTimeout(() => void refetch(), FOLLOW_EVERY_MS);
    return () => clearTimeout(timer);
  }, [view, dataUpdatedAt, errorUpdatedAt, isRefused, refetch]);

  const isConnected = view?.account.connection === "connected";
  const options = useAnswer(
    view && isConnected ? getConnectorOptions : null,
    { projectId: view?.project_id },
    view?.account.provider ?? "backlog",
    { project: project.value || undefined, binding_id: bindingId },
  );
  useEffect(() => {
    if (options.data) sending.offer(project.value, options.data);
  }, [sending, options.data, project.value]);

  return {
    ...state,
    sending,
    pending: sending.pending(),
    loadFailure: error && (!view || isConnected) ? refusalOf(error) : null,
    reload: () => void refetch(),
    options,
  };
}
