import { useEffect, useEffectEvent, useState } from "react";
import { useSelected } from "../../lib/store";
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
  proceed: () => void;
  cancel: () => void;
}

/** Nothing takes a recording away without a question: no link, no sign-out, no update, no closed window. */
export function LeaveProtection({ recorder, onAsked }: LeaveProtectionProps) {
  const reason = useSelected(recorder.state, leaveReasonOf);
  const isDelivered = useSelected(
    recorder.state,
    ({ phase, audio }) => phase === "saving-audio" && audio?.delivery?.committed === true,
  );
  const [leaving, setLeaving] = useState<Leaving | null>(null);
  const [isStoppingFirst, setStoppingFirst] = useState(false);

  useLeaveGuard(reason, (proceed, cancel) => {
    leaving?.cancel();
    onAsked();
    setStoppingFirst(false);
    setLeaving({ proceed, cancel });
  });

  const close = (answer: keyof Leaving) => {
    setLeaving(null);
    setStoppingFirst(false);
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
