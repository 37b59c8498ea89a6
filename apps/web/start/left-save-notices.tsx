import { useEffect, useEffectEvent, useState } from "react";
import { useSelected } from "../lib/store";
import { useTranslations } from "../messages";
import { leftSaves } from "../saving/left-saves";
import { FloatingNotices, NoticeAction, useSuccess } from "../ui";

/** Tells what has come of what was still being saved when its editor was closed. */
export function LeftSaveNotices() {
  const [saves] = useState(leftSaves);
  const t = useTranslations("common.adminInteraction");
  const failed = useSelected(saves, (state) => state.failed);
  const saved = useSelected(saves, (state) => state.saved);
  const { showSuccess, toast } = useSuccess();
  const tellSaved = useEffectEvent(() => saved && showSuccess(saved.texts.saved));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each is told once
  useEffect(() => void tellSaved(), [saved]);
  return (
    <>
      <FloatingNotices
        notices={failed.map((left) => ({
          kind: left.texts.failed,
          tone: "danger",
          text: left.texts.failed,
          actions: <NoticeAction onClick={() => void saves.leave(left)}>{t("retry")}</NoticeAction>,
        }))}
        onClose={(kind) => {
          const left = failed.find(({ texts }) => texts.failed === kind);
          if (left) saves.forget(left);
        }}
      />
      {toast}
    </>
  );
}
