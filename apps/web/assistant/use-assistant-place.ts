import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { getMyQuota } from "@rurove/api-client/resources/member";
import { useEffect, useEffectEvent, useState } from "react";
import { useLocale } from "use-intl";
import { useReturn } from "../lib/use-return";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { useAnswer } from "../service/use-answer";
import { rememberAssistantTab, wasAssistantTabShown } from "./shown-tab";
import { useAssistant } from "./use-assistant";

/** The assistant and its place on a page, which opens and closes while answers go on coming. */
export function useAssistantPlace(surface: AssistantSurface, sessionId: string | null) {
  const { session } = useDesktopAuth();
  const controller = useAssistant(sessionId, surface, useLocale(), null, session?.userId ?? null);
  const isOffered = controller.status === "ready";
  const [choice, setChoice] = useState<{ sessionId: string | null; isShown: boolean } | null>(null);
  const isWanted =
    choice?.sessionId === sessionId
      ? choice.isShown
      : Boolean(sessionId && wasAssistantTabShown(surface, sessionId));

  const show = (isShown: boolean) => {
    setChoice({ sessionId, isShown });
    if (sessionId) rememberAssistantTab(surface, sessionId, isShown);
  };
  const showResumed = useEffectEvent(() => show(true));
  const resumedId = controller.pending?.resumed ? controller.pending.requestId : controller.answeredAway;
  useEffect(() => {
    if (resumedId) showResumed();
  }, [resumedId]);

  const { data: quota = null, refetch } = useAnswer(isOffered ? getMyQuota : null);
  // Seats and credits are given elsewhere, often because somebody has asked for them.
  useReturn(() => isOffered && void refetch());

  return {
    controller,
    quota,
    isOffered,
    /** Nobody knows yet whether it is offered. */
    isAwaited: controller.status === "loading",
    isShown: isOffered && isWanted,
    show,
  };
}
