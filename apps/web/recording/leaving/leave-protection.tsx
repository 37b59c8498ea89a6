import { useEffect, useEffectEvent, useState } from "react";
import { useLocale } from "use-intl";
import { isAppLocale } from "../../lib/locales";
import { useSelected } from "../../lib/store";
import { navigateTo } from "../../navigation/hash-router";
import type { WayOut } from "../../navigation/leaving/at-stake";
import { useLeaveGuard } from "../../navigation/leaving/use-leave-guard";
import type { LiveRecorder } from "../recorder/create-live-recorder";
import { leaveReasonOf } from "./leave-forms";
import { LeaveRecordingDialog } from "./leave-recording-dialog";

interface LeaveProtectionProps {
  recorder: LiveRecorder;
  /** Whatever lies over the page makes way for the question */
  onAsked: () => void;
}

interface Leaving {
  way: WayOut;
  proceed: () => void;
  cancel: () => void;
}

/** Nothing takes a recording away without a question: no link, no sign-out, no update, no closed window. */
export function LeaveProtection({ recorder, onAsked }: LeaveProtectionProps) {
  const locale = useLocale();
  const reason = useSelected(recorder.state, leaveReasonOf);
  const isDelivered = useSelected(
    recorder.state,
    ({ phase, audio }) => phase === "saving-audio" && audio?.delivery?.committed === true,
  );
  const [leaving, setLeaving] = useState<Leaving | null>(null);
  const [isStoppingFirst, setStoppingFirst] = useState(false);

  useLeaveGuard(reason, (proceed, cancel, way) => {
    leaving?.cancel();
    onAsked();
    setStoppingFirst(false);
    setLeaving({ way, proceed, cancel });
  });

  const close = (answer: "proceed" | "cancel") => {
    setLeaving(null);
    setStoppingFirst(false);
    const { phase, controller, finished } = recorder.state.getState();
    const isGivenUp = (phase === "ended" || phase === "saving") && !controller && !finished;
    // In another language the page goes on with its meeting, but there is none when its start was given up, or its rest.
    if (answer === "proceed" && isAppLocale(leaving?.way) && isGivenUp)
      navigateTo(`/${locale}/meetings`, "replace");
    leaving?.[answer]();
  };
  // The member may have decided to stay while it was being stopped.
  const leaveAfterStop = useEffectEvent(() => {
    if (isStoppingFirst) close("proceed");
  });
  // The service finishes the sound by itself.
  useEffect(() => {
    if (isDelivered) leaveAfterStop();
  }, [isDelivered]);

  if (!leaving) return null;
  return (
    <LeaveRecordingDialog
      recorder={recorder}
      way={leaving.way}
      onStay={() => close("cancel")}
      onLeave={() => close("proceed")}
      onStopAndLeave={async () => {
        setStoppingFirst(true);
        if (await recorder.stopToLeave()) leaveAfterStop();
        else setStoppingFirst(false);
      }}
    />
  );
}
