import type { ShareSettings } from "@rurove/api-client/resources/shares";
import { createContext, type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { useSelected } from "../../lib/store";
import { useBriefly } from "../../lib/use-briefly";
import { useRequiredContext } from "../../lib/use-required-context";
import { isShareActive, shareDifferences } from "../record/share-settings";
import type { Audience } from "../rules/audiences";
import { hasContents } from "../rules/start-blocker";
import type { Share } from "../use-share";
import { makePasscode } from "./make-passcode";

export type ShareField = "audience" | "people" | "contents" | "expiry" | "passcode";

/** What is asked before viewers are shut out, or before others come in */
export type ShareQuestion = { of: "stop" } | { of: "audience"; next: Audience } | { of: "passcode" };

type ShareForm = NonNullable<ReturnType<typeof useFormState>>;

const Form = createContext<ShareForm | null>(null);
export const useShareForm = () => useRequiredContext(Form, "a share form");

interface ShareFormProviderProps {
  share: Share;
  /** For the thumb */
  touch: boolean;
  children: ReactNode;
}

/** What the member chooses about sharing, wherever it is shown. */
export function ShareFormProvider({ share, touch, children }: ShareFormProviderProps) {
  const form = useFormState(share, touch);
  return form && <Form value={form}>{children}</Form>;
}

function useFormState(share: Share, touch: boolean) {
  const { controller } = share;
  const state = useSelected(controller.state, (now) => now);
  const { record, settings, status } = state;
  const isActive = isShareActive(record);
  const isLocked =
    status === "stopping" ||
    status === "loading" ||
    status === "checking" ||
    (status === "saving" && !isActive);

  const [wantsPeople, setWantsPeople] = useState(false);
  const [question, ask] = useState<ShareQuestion | null>(null);
  const [saved, showSaved] = useBriefly<ShareField>();
  const [hasStopped, setStopped] = useState(false);
  const [wasActive, setWasActive] = useState(isActive);
  if (isActive && !wasActive) setWasActive(true);
  /** "Named" is chosen for a share that runs, and holds only with the first name. */
  const isStaged = wantsPeople && isActive;
  if (wantsPeople && !isActive) setWantsPeople(false);
  if (question && !isActive) ask(null);

  useEffect(() => controller.watch(), [controller]);

  const lacksPasscode = settings?.audience === "guest" && !isActive && !isLocked && state.passcode === null;
  const addPasscode = useEffectEvent(() => controller.addPasscode(makePasscode()));
  useEffect(() => {
    if (lacksPasscode) addPasscode();
  }, [lacksPasscode]);

  const hasPressed = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the pressed button has gone with the start or the stop
  useEffect(() => {
    // Until there is one, the next button can't be pressed.
    if (lacksPasscode) return;
    if (hasPressed.current && document.activeElement === document.body)
      document.querySelector<HTMLElement>("[data-share-next]")?.focus();
    hasPressed.current = false;
  }, [isActive, lacksPasscode]);

  if (!record || !settings) return null;

  const apply = async (field: ShareField, next: ShareSettings, passcode?: string) => {
    if (!isActive) controller.choose(next, passcode);
    else if (await controller.commit(next, passcode)) showSaved(field);
  };
  const switchTo = (audience: Audience) => {
    const recipient_user_ids = audience === "named" ? settings.recipient_user_ids : [];
    const needsPeople = isActive && audience === "named" && recipient_user_ids.length === 0;
    setWantsPeople(needsPeople);
    if (needsPeople) return;
    const next = { ...settings, audience, recipient_user_ids };
    if (audience !== "guest" && !isActive) controller.choose(next, null);
    else void apply("audience", next, audience === "guest" ? makePasscode() : undefined);
  };
  /** Of a change that isn't saved yet. Guests keep their code if nothing has arrived; otherwise they need another. */
  const takeBackTo = async (audience: Audience) => {
    if (audience !== "guest") return switchTo(audience);
    setWantsPeople(false);
    await apply("audience", { ...settings, audience, recipient_user_ids: [] });
    const { record: now } = controller.state.getState();
    if (isShareActive(now) && now.settings.audience !== audience) ask({ of: "audience", next: audience });
  };
  const audience: Audience = isStaged ? "named" : settings.audience;

  return {
    ...state,
    share,
    touch,
    record,
    settings,
    isActive,
    isLocked,
    isStaged,
    audience,
    recipients: isStaged ? [] : settings.recipient_user_ids,
    /** It is shown although the service hasn't confirmed it yet. */
    isUnconfirmed: (field: ShareField) =>
      isActive &&
      (field === "passcode" ? state.passcode !== null : shareDifferences(record.settings, settings)[field]),
    /** For a moment */
    saved: isStaged ? null : saved,
    question,
    ask,
    /** The member has stopped it here, and the service has confirmed that. */
    hasStopped: hasStopped && !isActive && (status === "saved" || status === "idle"),
    /** It ran when this was opened, and somebody else has stopped it. */
    wasStopped: wasActive && !isActive && !hasStopped && state.record?.effective_status !== "expired",

    pickAudience(next: Audience) {
      if (next === audience) return;
      if (isStaged && next === settings.audience) setWantsPeople(false);
      else if (!isActive) switchTo(next);
      else if (next === record.settings.audience) void takeBackTo(next);
      else ask({ of: "audience", next });
    },
    setPeople(ids: string[]) {
      if (isActive && ids.length === 0) {
        if (!isStaged) ask({ of: "stop" });
        return;
      }
      setWantsPeople(false);
      void apply("people", { ...settings, audience: "named", recipient_user_ids: ids });
    },
    setContents(part: Partial<Pick<ShareSettings, "approved_minute_id" | "transcript" | "audio">>) {
      const next = { ...settings, ...part };
      if (isActive && !hasContents(next)) ask({ of: "stop" });
      else void apply("contents", next);
    },
    setExpiry(expiry_days: number) {
      if (expiry_days !== settings.expiry_days) void apply("expiry", { ...settings, expiry_days });
    },
    changePasscode() {
      if (isActive) ask({ of: "passcode" });
      else controller.choose(settings, makePasscode());
    },
    start() {
      setStopped(false);
      setWasActive(false);
      hasPressed.current = true;
      void controller.start();
    },
    /** Does what was asked about. */
    confirm() {
      ask(null);
      if (question?.of === "audience") switchTo(question.next);
      if (question?.of === "passcode") void apply("passcode", settings, makePasscode());
      if (question?.of !== "stop") return;
      setWantsPeople(false);
      setStopped(true);
      hasPressed.current = true;
      void controller.stop();
    },
  };
}
