import { CloseIcon } from "../icons";
import { Button } from "../ui/controls/button";
import { IconButton } from "../ui/controls/icon-button";
import { DialogActions } from "../ui/dialogs/dialog-actions";
import { DialogBox } from "../ui/dialogs/dialog-box";
import { ScreenBox } from "../ui/dialogs/screen-box";
import { SheetBox } from "../ui/dialogs/sheet-box";
import { Columns, nothing, Part, Stage } from "./part";

export const DialogPart = () => (
  <Part title="Dialogs" text="The title says what happens, the button repeats the verb.">
    <Columns count={2}>
      <Stage>
        <DialogBox
          data-size="small"
          title="削除"
          closeLabel="閉じる"
          onClose={nothing}
          footer={
            <div className="[&_button:first-child]:outline-2 [&_button:first-child]:outline-brand-600 [&_button:first-child]:outline-offset-2">
              <DialogActions
                cancelLabel="キャンセル"
                onCancel={nothing}
                confirmLabel="削除"
                onConfirm={nothing}
                tone="danger"
              />
            </div>
          }
        >
          <p className="phrase">
            「朝会」を会議一覧から削除します。会議の内容も通常の画面から表示されなくなります。
          </p>
        </DialogBox>
      </Stage>
      <Stage bottom>
        <SheetBox
          className="max-w-[390px] rounded-b-none *:visible"
          title="録音を終了しますか？"
          closeLabel="閉じる"
          onClose={nothing}
          footer={
            <div className="flex flex-col gap-2">
              <Button type="button" variant="dangerSolid" size="lg" className="min-h-touch">
                終了して議事録へ
              </Button>
              <Button type="button" variant="ghost" size="lg" className="min-h-touch">
                録音を続ける
              </Button>
            </div>
          }
        >
          <p className="phrase text-ink-600">終了すると、文字起こしを保存して議事録の作成へ進みます。</p>
        </SheetBox>
      </Stage>
    </Columns>
  </Part>
);

export const PhonePart = () => (
  <Part title="Phone" text="Full screens with a way back; actions within reach of the thumb.">
    <Columns count={3}>
      <ScreenBox
        title="議事録"
        leaveLabel="戻る"
        onLeave={nothing}
        className="h-[236px] overflow-hidden rounded-float shadow-card"
        bodyClassName="flex flex-col"
      >
        <p className="phrase flex-1 px-4 py-2">議事録を作るときに、はじめから選ばれるテンプレートです。</p>
        <div className="flex items-center gap-2 border-ink-200 border-t px-4 py-2.5">
          <IconButton label="選択を終了" size="lg">
            <CloseIcon size={20} />
          </IconButton>
          <span className="num flex-1">3件を選択中</span>
          <Button type="button" size="lg" className="min-h-touch">
            移動
          </Button>
          <Button type="button" variant="danger" size="lg" className="min-h-touch">
            削除
          </Button>
        </div>
      </ScreenBox>
    </Columns>
  </Part>
);
