import { FEEDBACK_MAX_LENGTH, FEEDBACK_MAX_PICTURES } from "@rurove/api-client/resources/feedback";
import { type ClipboardEvent, type FormEvent, useEffect, useEffectEvent, useId, useState } from "react";
import { useLocale } from "use-intl";
import { ImageIcon } from "../icons";
import { UnreadWords } from "../kept-here/unread-words";
import { useSelected } from "../lib/store";
import { useIsHere } from "../lib/use-is-here";
import { useTranslations } from "../messages";
import { getAppLocation } from "../navigation/hash-router";
import { underWay } from "../saving/under-way";
import { changeErrorCode, refusalOf } from "../service/refusal";
import { Button, Chip, ChooseFile, Modal, Notice } from "../ui";
import { type FeedbackDraft, LEFT_FEEDBACK } from "./create-feedback-draft";
import { KEPT_FEEDBACK } from "./kept-feedback";
import { ScreenshotStrip } from "./screenshot-strip";

const CATEGORIES = ["bug", "improvement", "other"] as const;
/** From where on one wants to know how much still fits */
const COUNTED_FROM = 3600;

interface FeedbackDialogProps {
  draft: FeedbackDraft;
  onClose: () => void;
  onSent: () => void;
}

export default function FeedbackDialog({ draft, onClose, onSent }: FeedbackDialogProps) {
  const t = useTranslations("common.feedback");
  const locale = useLocale();
  const formId = useId();
  const { body, category, screenshots, preparing, notice, isSending, failure } = useSelected(
    draft,
    (state) => state,
  );
  const [place] = useState(() => ({
    pagePath: getAppLocation().pathname,
    locale,
    viewportWidth: window.innerWidth,
    viewportHeight: window.innerHeight,
  }));
  const isHere = useIsHere();
  const send = async () => {
    if ((await draft.send(place)) && isHere()) onSent();
  };
  const begin = useEffectEvent(() => {
    underWay().takeBack(LEFT_FEEDBACK);
    // It was closed in the middle of that, and is open again.
    if (isSending) void send();
    else void draft.resume();
  });
  useEffect(() => begin(), []);

  const canSend = preparing === 0 && (body.trim() !== "" || screenshots.length > 0);
  const isFull = screenshots.length + preparing >= FEEDBACK_MAX_PICTURES;

  const explain = (error: unknown): string => {
    const { key } = refusalOf(error);
    if (key?.endsWith(".not_enabled")) return t("errors.not_enabled");
    if (key?.endsWith(".invalid_upload")) return t("errors.too_large");
    return t("errors.generic", { code: key ?? changeErrorCode(error) });
  };
  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (canSend) void send();
  };
  const paste = (event: ClipboardEvent) => {
    const { clipboardData } = event;
    const pictures = picturesOf(clipboardData.files);
    // Text that was copied with a picture of itself stays text.
    if (isSending || clipboardData.types.includes("text/plain") || pictures.length === 0) return;
    event.preventDefault();
    void draft.add(pictures);
  };

  return (
    <Modal
      size="column"
      centered
      title={t("title")}
      closeLabel={t("close")}
      onClose={onClose}
      footer={
        <div className="flex justify-end gap-2">
          <Button type="button" size="lg" onClick={onClose}>
            {t("cancel")}
          </Button>
          <Button form={formId} variant="primary" size="lg" busy={isSending} disabled={!canSend}>
            {t(isSending ? "sending" : "send")}
          </Button>
        </div>
      }
    >
      <form id={formId} onSubmit={submit} onPaste={paste} className="flex flex-col gap-4">
        <p className="phrase text-pretty text-ink-600">{t("gratitude")}</p>
        {failure && (
          <Notice tone="danger" announce="alert">
            {explain(failure.error)}
          </Notice>
        )}
        <div className="flex flex-col gap-1.5">
          <label htmlFor={`${formId}-body`} className="font-semibold leading-5">
            {t("bodyLabel")}
          </label>
          <div className="rounded-control border border-ink-300 focus-within:border-brand-600 has-[textarea:focus]:ring-2 has-[textarea:focus]:ring-brand-600">
            <textarea
              id={`${formId}-body`}
              data-autofocus
              rows={6}
              maxLength={FEEDBACK_MAX_LENGTH}
              readOnly={isSending}
              placeholder={t("placeholder")}
              value={body}
              onChange={({ target }) => draft.say({ body: target.value })}
              className="block w-full resize-none bg-transparent px-3 py-2.5 outline-none placeholder:text-ink-500"
            />
            <ScreenshotStrip
              screenshots={screenshots}
              isPreparing={preparing > 0}
              disabled={isSending}
              onRemove={draft.remove}
            />
            <div className="flex flex-wrap items-center gap-x-3 gap-y-1 border-ink-200 border-t px-1.5 py-1 text-ink-600 text-xs">
              <ChooseFile
                label={t("addImage")}
                accept="image/*"
                multiple
                variant="ghost"
                size="sm"
                className="max-sm:min-h-touch"
                disabled={isSending || isFull}
                onChoose={(files) => void draft.add(picturesOf(files))}
              >
                <ImageIcon size={16} />
                {t("addImage")}
              </ChooseFile>
              <span className="phrase flex-1">{t("pasteHint", { paste: PASTE_KEYS })}</span>
              <span role="status" className="num pr-1.5">
                {body.length > COUNTED_FROM && t("counter", { count: body.length, max: FEEDBACK_MAX_LENGTH })}
              </span>
            </div>
          </div>
        </div>
        <UnreadWords place={KEPT_FEEDBACK} />
        {notice && (
          <Notice tone="warn" announce="status">
            {notice === "limitReached" ? t(notice, { max: FEEDBACK_MAX_PICTURES }) : t(notice)}
          </Notice>
        )}
        <fieldset disabled={isSending} className="flex flex-wrap items-center gap-2">
          <legend className="float-left mr-2 font-semibold">{t("categoryLabel")}</legend>
          {CATEGORIES.map((key) => (
            <Chip
              key={key}
              aria-pressed={key === category}
              className="sm:h-8"
              onClick={() => draft.say({ category: key === category ? null : key })}
            >
              {t(`categories.${key}`)}
            </Chip>
          ))}
        </fieldset>
      </form>
    </Modal>
  );
}

const picturesOf = (files: Iterable<File>): File[] =>
  [...files].filter(({ type }) => type.startsWith("image/"));

const PASTE_KEYS = /mac/i.test(navigator.platform || navigator.userAgent) ? "⌘V" : "Ctrl+V";
