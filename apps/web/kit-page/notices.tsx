import { useState } from "react";
import { Button } from "../ui/controls/button";
import { type FloatingNotice, FloatingNotices } from "../ui/notices/floating-notices";
import { LiveToastBox } from "../ui/notices/live-toast-box";
import { Notice } from "../ui/notices/notice";
import { NoticeAction } from "../ui/notices/notice-action";
import { Snackbar, type SnackbarNotice } from "../ui/notices/snackbar";
import { SnackbarBox } from "../ui/notices/snackbar-box";
import { ToastBox } from "../ui/notices/toast-box";
import { UndoBox } from "../ui/notices/undo-box";
import { useSuccess } from "../ui/notices/use-success";
import { useUndoNotice } from "../ui/notices/use-undo-notice";
import { Columns, Line, nothing, Part } from "./part";

export const NoticePart = () => (
  <Part title="Notices" text="A tint and a sentence; the next step beside it.">
    <Columns count={2}>
      <Notice tone="info" layout="row" actions={<NoticeAction onClick={nothing}>再開</NoticeAction>}>
        <b>一時停止中</b> · 話者の識別を保つため、あと 04:12 は接続を維持します。
      </Notice>
      <Notice tone="warn" layout="row" actions={<NoticeAction onClick={nothing}>続ける</NoticeAction>}>
        無音が続いています。あと2分で自動的に停止します。
      </Notice>
      <Notice
        tone="danger"
        actions={
          <>
            <NoticeAction onClick={nothing}>接続し直す</NoticeAction>
            <NoticeAction onClick={nothing}>解決方法を見る</NoticeAction>
          </>
        }
      >
        録音を開始できませんでした（エラーコード: mic_blocked）。
      </Notice>
      <Notice>サインインの操作が取り消されました。</Notice>
    </Columns>
    <Line>
      <ToastBox closeLabel="閉じる" onClose={nothing}>
        会議を復元しました。
      </ToastBox>
      <SnackbarBox
        message="「見積もりを取る」を外しました"
        undoLabel="元に戻す"
        onUndo={nothing}
        closeLabel="閉じる"
        onClose={nothing}
      />
      <LiveToastBox closeLabel="閉じる" onClose={nothing}>
        音声入力を切り替えました
      </LiveToastBox>
    </Line>
    <UndoBox
      message="用語「流量計」を削除しました。"
      actionLabel="元に戻す"
      onAction={nothing}
      closeLabel="閉じる"
      onClose={nothing}
    />
  </Part>
);

/** The same, as pages show them. */
export function NoticeTrials() {
  const { showSuccess, toast } = useSuccess();
  const [snack, setSnack] = useState<SnackbarNotice | null>(null);
  const { showUndo, undoNotice } = useUndoNotice();
  const [floating, setFloating] = useState<readonly FloatingNotice[]>([]);
  const failOnce = () => {
    let tries = 0;
    return async () => {
      tries += 1;
      if (tries === 1) throw new Error("first try");
    };
  };
  return (
    <>
      <Button type="button" onClick={() => showSuccess("会議を復元しました。")}>
        useSuccess
      </Button>
      <Button
        type="button"
        onClick={() =>
          setSnack({
            key: Date.now(),
            message: "「見積もりを取る」を外しました",
            undoLabel: "元に戻す",
            onUndo: nothing,
          })
        }
      >
        Snackbar
      </Button>
      <Button type="button" onClick={() => showUndo("用語「流量計」を削除しました。", failOnce())}>
        UndoNotice
      </Button>
      <Button
        type="button"
        onClick={() =>
          setFloating([
            {
              kind: "microphone",
              tone: "danger",
              text: "マイクが切断されました。接続を確認して「再開」を押してください。",
              actions: <NoticeAction onClick={nothing}>再開</NoticeAction>,
            },
          ])
        }
      >
        FloatingNotices
      </Button>
      {toast}
      <FloatingNotices notices={floating} onClose={() => setFloating([])} />
      <Snackbar notice={snack} onDismiss={() => setSnack(null)} closeLabel="閉じる" />
      {undoNotice}
    </>
  );
}
