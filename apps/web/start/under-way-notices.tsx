import { useEffect, useEffectEvent, useState } from "react";
import { useSelected } from "../lib/store";
import { useTranslations } from "../messages";
import { underWay } from "../saving/under-way";
import { FloatingNotices, NoticeAction, useSuccess } from "../ui";
import { useUnderWayGuard } from "./use-under-way-guard";

/** Tells what has come of the changes that nobody waits for any more. */
export function UnderWayNotices() {
  const [changes] = useState(underWay);
  const t = useTranslations("common.adminInteraction");
  const failed = useSelected(changes, (state) => state.failed);
  const done = useSelected(changes, (state) => state.done);
  const { showSuccess, toast } = useSuccess();
  const tellDone = useEffectEvent(() => done?.done && showSuccess(done.done));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each is told once
  useEffect(() => void tellDone(), [done]);
  useUnderWayGuard(changes);
  return (
    <>
      <FloatingNotices
        notices={failed.map((failure) => ({
          kind: failure.id,
          tone: "danger",
          text: failure.errand.texts().failed,
          actions: !failure.isFinal && (
            <NoticeAction onClick={() => changes.retry(failure)}>{t("retry")}</NoticeAction>
          ),
        }))}
        onClose={(id) => {
          const failure = failed.find((other) => other.id === id);
          if (failure) changes.forget(failure);
        }}
      />
      {toast}
    </>
  );
}
