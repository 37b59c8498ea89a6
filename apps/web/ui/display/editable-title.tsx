import { MEETING_TITLE_MAX_LENGTH } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import {
  createContext,
  type KeyboardEvent,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { PencilIcon } from "../../icons";
import { isComposing } from "../../lib/is-composing";
import { spokenLanguage } from "../../lib/spoken-language";
import { askConsent } from "../../navigation/leaving/ask-consent";
import { useLeaveGuard } from "../../navigation/leaving/use-leave-guard";
import { IconButton } from "../controls/icon-button";
import { TextInput } from "../controls/text-input";
import { KeyboardTooltip } from "../floating/keyboard-tooltip";

const REASON_ID = "live-title-unavailable";

interface EditableTitleProps {
  title: string;
  /** Names the pencil and the field */
  label: string;
  /** Says whether the text was taken; otherwise the member goes on editing */
  onSave: (text: string) => Promise<boolean>;
  /** For a page whose head is a bar of tools */
  compact?: boolean;
  /** Gives a long title two lines instead of one */
  wrap?: boolean;
  /** Why it can't be changed now */
  unavailable?: string;
  /** Why the text wasn't taken; stands below the field */
  error?: ReactNode;
}

/** Whoever has gone on to another field while the title was being saved keeps typing there. */
const isFocusFree = (field: HTMLElement | null) =>
  document.activeElement === document.body || document.activeElement === field;

/** Null while nothing is being typed */
const useTitleText = () => useState<string | null>(null);
const KeptTitleText = createContext<ReturnType<typeof useTitleText> | null>(null);

/** Around pages that take each other's place by themselves: a title that is just being typed goes along. */
export const TitleKeeper = ({ children }: { children: ReactNode }) => (
  <KeptTitleText value={useTitleText()}>{children}</KeptTitleText>
);

/** The page's heading, edited in place. Leaving the field saves; Escape gives the old title back. */
export function EditableTitle({
  title,
  label,
  onSave,
  compact = false,
  wrap = false,
  unavailable,
  error,
}: EditableTitleProps) {
  const ownText = useTitleText();
  const [text, setText] = useContext(KeptTitleText) ?? ownText;
  const [saving, setSaving] = useState<string | null>(null);
  /** What is being saved. Enter and the loss of the focus that follows it come before the next rendering. */
  const sent = useRef<string | null>(null);
  const newest = useRef(text);
  useLayoutEffect(() => {
    newest.current = text;
  });
  const field = useRef<HTMLInputElement>(null);
  const pencil = useRef<HTMLButtonElement>(null);
  /** Most titles are replaced as a whole; one that comes along from another page is being typed. */
  const begins = useRef(false);
  const isEditing = text !== null;
  // A link takes the focus first, which saves; Back and the window's close button do not.
  useLeaveGuard(
    isEditing && text !== title && text !== saving ? "unsaved" : null,
    async (proceed, cancel) => {
      if ((await save()) || (await askConsent("unsaved"))) proceed();
      else cancel();
    },
  );

  useLayoutEffect(() => {
    if (isEditing && saving === null && isFocusFree(field.current)) field.current?.focus();
    if (isEditing && begins.current) field.current?.select();
    begins.current = false;
  }, [isEditing, saving]);

  const leave = () => {
    sent.current = null;
    setSaving(null);
    setText(null);
    requestAnimationFrame(() => {
      if (isFocusFree(null)) pencil.current?.focus();
    });
  };
  /** Says whether nothing is left to save. */
  const save = async (): Promise<boolean> => {
    if (text === null || sent.current === text) return false;
    sent.current = text;
    setSaving(text);
    const isTaken = await onSave(text).catch(() => false);
    // Something newer is on its way, or the member has given it up.
    if (sent.current !== text) return false;
    sent.current = null;
    setSaving(null);
    // Whoever has typed on meanwhile isn't done.
    const isDone = isTaken && newest.current === text;
    if (isDone) leave();
    return isDone;
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (isComposing(event.nativeEvent)) return;
    if (event.key === "Enter") {
      event.preventDefault();
      save();
    } else if (event.key === "Escape") {
      event.preventDefault();
      event.stopPropagation();
      leave();
    }
  };

  const size = compact ? "text-md" : "text-lg";
  if (isEditing) {
    return (
      <>
        <TextInput
          ref={field}
          controlSize="sm"
          aria-label={label}
          value={text}
          maxLength={MEETING_TITLE_MAX_LENGTH}
          onChange={(event) => setText(event.target.value)}
          onKeyDown={onKeyDown}
          onBlur={save}
          className={clsx("max-w-xl font-semibold", size)}
        />
        {error && (
          <p role="alert" className="text-danger-600 text-xs">
            {error}
          </p>
        )}
      </>
    );
  }
  return (
    <div className="flex min-w-0 items-center gap-1">
      <h1
        dir="auto"
        lang={spokenLanguage(title)}
        title={title}
        className={clsx("min-w-0 font-semibold", size, wrap ? "wrap-anywhere line-clamp-2" : "truncate")}
      >
        {title}
      </h1>
      <KeyboardTooltip label={unavailable ?? label} side="bottom">
        <IconButton
          ref={pencil}
          label={label}
          title={undefined}
          className="-outline-offset-2 max-sm:size-touch"
          aria-disabled={unavailable ? true : undefined}
          aria-describedby={unavailable ? REASON_ID : undefined}
          onClick={() => {
            if (unavailable) return;
            begins.current = true;
            setText(title);
          }}
        >
          <PencilIcon />
        </IconButton>
      </KeyboardTooltip>
      {unavailable && (
        <span id={REASON_ID} hidden>
          {unavailable}
        </span>
      )}
    </div>
  );
}
