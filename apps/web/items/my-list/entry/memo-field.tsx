import { MEMO_MAX_LENGTH, type SavedItem } from "@rurove/api-client/resources/items";
import { clsx } from "clsx";
import { useEffect, useEffectEvent, useId, useRef } from "react";
import { CheckIcon } from "../../../icons";
import { useSelected } from "../../../lib/store";
import { useComposing } from "../../../lib/use-composing";
import { useTranslations } from "../../../messages";
import type { Saving } from "../../../saving/create-saving";
import { changeErrorCode, refusalOf } from "../../../service/refusal";
import { TextArea } from "../../../ui";

const SAVED_AFTER_MS = 1000;

interface MemoFieldProps {
  memo: Saving<SavedItem, string>;
  /** Another one each time that the member comes to write */
  visit?: object;
  /** It could not be saved, and the field is no longer there to say so. */
  onLost: (error: unknown) => void;
}

/** Saves itself: a moment after the last key, and as soon as the member turns to something else. */
export function MemoField({ memo, visit, onLost }: MemoFieldProps) {
  const t = useTranslations("common.myList.expand");
  const id = useId();
  const field = useRef<HTMLTextAreaElement>(null);
  const { text, hasChanges, isSaving, problem } = useSelected(memo, (state) => state);
  const { isComposing, whileComposing } = useComposing();
  const isTouched = useRef(false);
  const isTooLong = text.trim().length > MEMO_MAX_LENGTH;

  useEffect(() => {
    if (visit) field.current?.focus();
  }, [visit]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each key begins the waiting anew
  useEffect(() => {
    if (!hasChanges) return;
    isTouched.current = true;
    // Whoever looks for the right characters takes longer than that.
    if (isComposing) return;
    const timer = setTimeout(() => void memo.save(), SAVED_AFTER_MS);
    return () => clearTimeout(timer);
  }, [memo, text, hasChanges, isComposing]);

  const saveOnLeaving = useEffectEvent(async () => {
    if (await memo.save()) return;
    const left = memo.getState().problem;
    if (left?.kind === "failed") onLost(left.error);
  });
  useEffect(() => () => void saveOnLeaving(), []);

  return (
    <div className="grid content-start gap-1.5">
      <label htmlFor={id} className="font-semibold sm:text-xs">
        {t("memo")}
      </label>
      <TextArea
        ref={field}
        id={id}
        rows={3}
        maxLength={MEMO_MAX_LENGTH}
        placeholder={t("memoPlaceholder")}
        aria-describedby={`${id}-status`}
        value={text}
        onChange={({ target }) => memo.type(() => target.value)}
        onBlur={() => void memo.save()}
        {...whileComposing}
      />
      <div className="flex justify-between gap-3 text-ink-600 text-xs">
        <span id={`${id}-status`} role="status">
          {isSaving ? (
            t("saving")
          ) : problem?.kind === "failed" ? (
            <span className="text-danger-600">
              {refusalOf(problem.error).kind === "notFound" ? (
                t("isGone")
              ) : (
                <>
                  {t("saveError", { code: changeErrorCode(problem.error) })}{" "}
                  <button type="button" className="text-link" onClick={() => void memo.save()}>
                    {t("retry")}
                  </button>
                </>
              )}
            </span>
          ) : isTouched.current && !hasChanges ? (
            <span className="inline-flex items-center gap-1 text-ok-700">
              <CheckIcon size={12} />
              {t("saved")}
            </span>
          ) : (
            t("private")
          )}
        </span>
        <span className={clsx("num whitespace-nowrap", isTooLong && "text-danger-600")}>
          {t("memoCount", { n: text.length })}
        </span>
      </div>
    </div>
  );
}
