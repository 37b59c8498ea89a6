import { useRef, useState } from "react";
import { LanguageCombobox } from "../languages";
import { useIsPhone } from "../lib/viewport";
import { Button, buttonLook } from "../ui/controls/button";
import { FormField } from "../ui/controls/form-field";
import { TextArea } from "../ui/controls/text-area";
import { TextInput } from "../ui/controls/text-input";
import { BottomSheet } from "../ui/dialogs/bottom-sheet";
import { ConfirmDialog } from "../ui/dialogs/confirm-dialog";
import { DialogActions } from "../ui/dialogs/dialog-actions";
import { FormDialog } from "../ui/dialogs/form-dialog";
import { Modal } from "../ui/dialogs/modal";
import { PhoneScreen } from "../ui/dialogs/phone-screen";
import { DialogStatusActions, ResponsiveDialog } from "../ui/dialogs/responsive-dialog";
import { ScreenDialog } from "../ui/dialogs/screen-dialog";
import { useDiscardGuard } from "../ui/dialogs/use-discard-guard";
import { AnchoredPopover } from "../ui/floating/anchored-popover";
import { InfoTip } from "../ui/floating/info-tip";
import { KeyboardTooltip } from "../ui/floating/keyboard-tooltip";
import { Popover } from "../ui/floating/popover";
import { PopoverMenu } from "../ui/floating/popover-menu";
import { useTooltip } from "../ui/floating/use-tooltip";
import { NoticeTrials } from "./notices";
import { Line, nothing, Part } from "./part";

type Surface = "modal" | "sheet" | "screen" | "screenDialog" | "form" | "responsive" | "text" | null;

/** Dialogs, menus and notices as pages open them, one inside the other. */
export function TrialPart() {
  const [surface, setSurface] = useState<Surface>(null);
  const close = () => setSurface(null);
  return (
    <Part title="To try" text="Nested: Escape and a press outside close the top one only.">
      <Line>
        <Button type="button" onClick={() => setSurface("modal")}>
          Modal
        </Button>
        <Button type="button" onClick={() => setSurface("sheet")}>
          BottomSheet
        </Button>
        <Button type="button" onClick={() => setSurface("screen")}>
          PhoneScreen
        </Button>
        <Button type="button" onClick={() => setSurface("screenDialog")}>
          ScreenDialog
        </Button>
        <Button type="button" onClick={() => setSurface("form")}>
          FormDialog
        </Button>
        <Button type="button" onClick={() => setSurface("responsive")}>
          ResponsiveDialog
        </Button>
        <Button type="button" onClick={() => setSurface("text")}>
          長い文章
        </Button>
        <FloatingTrials />
        <NoticeTrials />
      </Line>
      {surface === "modal" && <ModalTrial onClose={close} />}
      {surface === "sheet" && (
        <BottomSheet title="会議の操作" closeLabel="閉じる" onClose={close}>
          <SurfaceContent />
        </BottomSheet>
      )}
      {surface === "screen" && (
        <PhoneScreen title="会議の操作" leaveLabel="戻る" onLeave={close}>
          <SurfaceContent />
        </PhoneScreen>
      )}
      {surface === "screenDialog" && (
        <ScreenDialog title="個人設定" closeLabel="閉じる" onClose={close}>
          <div className="p-6">
            <SurfaceContent />
          </div>
        </ScreenDialog>
      )}
      {surface === "form" && <FormTrial onClose={close} />}
      {surface === "responsive" && <ResponsiveTrial onClose={close} />}
      {surface === "text" && (
        <Modal title="議事録のプレビュー" closeLabel="閉じる" onClose={close}>
          {Array.from({ length: 40 }, (_, index) => (
            <p key={String(index)} className="leading-prose">
              {`${index + 1}. 量産は11月9日にハノイ工場で開始する。`}
            </p>
          ))}
        </Modal>
      )}
    </Part>
  );
}

function ResponsiveTrial({ onClose }: { onClose: () => void }) {
  const isPhone = useIsPhone();
  const status = <p className="phrase font-medium">FX-2開発に2件の課題を作成します</p>;
  const buttons = (
    <>
      <Button type="button" size="lg" onClick={onClose}>
        閉じる
      </Button>
      <Button type="button" variant="primary" size="lg" onClick={onClose}>
        2件を作成
      </Button>
    </>
  );
  return (
    <ResponsiveDialog
      phone={isPhone}
      title="Backlogに課題を作成"
      closeLabel="閉じる"
      onClose={onClose}
      footer={
        isPhone ? (
          <DialogStatusActions status={status}>{buttons}</DialogStatusActions>
        ) : (
          <div className="flex items-center gap-2">
            <div className="mr-auto">{status}</div>
            {buttons}
          </div>
        )
      }
    >
      <SurfaceContent />
    </ResponsiveDialog>
  );
}

/** The first try fails. */
function FormTrial({ onClose }: { onClose: () => void }) {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const submit = () => {
    setBusy(true);
    setTimeout(() => {
      setBusy(false);
      if (error) onClose();
      else setError("変更できませんでした。もう一度お試しください。");
    }, 1000);
  };
  return (
    <FormDialog
      title="名前を変更"
      submitLabel="変更"
      busy={isBusy}
      error={error}
      onSubmit={submit}
      onClose={onClose}
    >
      <FormField label="会議のタイトル">
        <TextInput defaultValue="朝会" disabled={isBusy} data-autofocus="" />
      </FormField>
    </FormDialog>
  );
}

function ModalTrial({ onClose }: { onClose: () => void }) {
  const [title, setTitle] = useState("");
  const { requestClose, discardDialog } = useDiscardGuard({ dirty: title !== "", onDiscard: onClose });
  return (
    <>
      <Modal
        title="会議を編集"
        closeLabel="閉じる"
        onClose={requestClose}
        footer={
          <DialogActions
            cancelLabel="キャンセル"
            onCancel={requestClose}
            confirmLabel="保存"
            onConfirm={onClose}
          />
        }
      >
        <FormField label="会議名">
          <TextInput value={title} onChange={(event) => setTitle(event.target.value)} />
        </FormField>
        <SurfaceContent />
      </Modal>
      {discardDialog}
    </>
  );
}

/** What may be opened from within any dialog. */
function SurfaceContent() {
  const [language, setLanguage] = useState("ja");
  const [isAsking, setAsking] = useState(false);
  const [isBusy, setBusy] = useState(false);
  const [isSheetOpen, setSheetOpen] = useState(false);
  const confirm = () => {
    setBusy(true);
    setTimeout(() => {
      setBusy(false);
      setAsking(false);
    }, 1000);
  };
  return (
    <div className="mt-4 flex flex-col gap-4">
      <LanguageCombobox
        label="言語"
        locale="ja"
        value={language}
        onChange={setLanguage}
        openOnFocus={false}
      />
      <TextArea aria-label="メモ" rows={2} />
      <Line>
        <PopoverMenu
          label="操作"
          items={[
            { key: "rename", label: "名前を変更", onSelect: nothing },
            { key: "move", label: "フォルダへ移動", onSelect: nothing, disabled: true },
            { key: "delete", label: "削除", onSelect: () => setAsking(true), danger: true },
          ]}
        />
        <InfoTip label="説明">元の文字起こしでいちばん多く話された言語で作ります。</InfoTip>
        <Button type="button" onClick={() => setSheetOpen(true)}>
          シートを開く
        </Button>
        <Button type="button" variant="danger" onClick={() => setAsking(true)}>
          削除
        </Button>
      </Line>
      {isSheetOpen && (
        <BottomSheet title="フォルダ" closeLabel="閉じる" onClose={() => setSheetOpen(false)}>
          <Button type="button" variant="danger" onClick={() => setAsking(true)}>
            フォルダを削除
          </Button>
        </BottomSheet>
      )}
      {isAsking && (
        <ConfirmDialog
          title="会議を削除"
          confirmLabel="削除"
          requireReason
          busy={isBusy}
          onConfirm={confirm}
          onClose={() => setAsking(false)}
        >
          「朝会」を会議一覧から削除します。
        </ConfirmDialog>
      )}
    </div>
  );
}

function FloatingTrials() {
  const [isOpen, setOpen] = useState(false);
  const [isBelow, setBelow] = useState(false);
  const below = useRef<HTMLButtonElement>(null);
  const [language, setLanguage] = useState("vi");
  const { trigger, describedBy, bubble } = useTooltip(
    "オンライン会議も対面の会議も、このパソコンで録音して文字起こしします。",
  );
  return (
    <>
      <Popover
        open={isOpen}
        onClose={() => setOpen(false)}
        label="話す言語"
        trigger={
          <KeyboardTooltip label={isOpen ? null : "話す言語"}>
            <Button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
              Popover
            </Button>
          </KeyboardTooltip>
        }
      >
        <LanguageCombobox
          label="話す言語"
          locale="ja"
          compact
          value={language}
          onChange={(code) => {
            setLanguage(code);
            setOpen(false);
          }}
        />
      </Popover>
      <Button ref={below} type="button" aria-expanded={isBelow} onClick={() => setBelow(!isBelow)}>
        AnchoredPopover
      </Button>
      {isBelow && below.current && (
        <AnchoredPopover anchor={below.current} label="メモ" width={288} onClose={() => setBelow(false)}>
          <TextArea aria-label="メモ" rows={3} />
        </AnchoredPopover>
      )}
      <PopoverMenu
        label="40件"
        trigger="PopoverMenu"
        triggerLook={buttonLook({})}
        items={Array.from({ length: 40 }, (_, index) => ({
          key: String(index),
          label: `議事録 v${40 - index}`,
          checked: index === 2,
          onSelect: nothing,
        }))}
      />
      <BusyTrial />
      <Button type="button" aria-describedby={describedBy} {...trigger}>
        useTooltip
      </Button>
      {bubble}
    </>
  );
}

function BusyTrial() {
  const [isBusy, setBusy] = useState(false);
  const work = () => {
    setBusy(true);
    setTimeout(() => setBusy(false), 1500);
  };
  return (
    <Button type="button" variant="primary" busy={isBusy} onClick={work}>
      {isBusy ? "保存しています…" : "保存"}
    </Button>
  );
}
