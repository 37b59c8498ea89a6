import { UnreadWords } from "../kept-here/unread-words";
import { useTranslations } from "../messages";
import { Notice, NoticeAction } from "../ui";
import { DUPLICATE } from "./create-glossary";
import type { FolderId } from "./glossary-place";
import { keptNewTerm, keptTerm, keptWaitingTerms } from "./kept-terms";
import type { GlossaryEditing } from "./use-glossary";

interface WaitingTermsProps {
  glossary: GlossaryEditing;
  folderId: FolderId;
  /** One that was refused stands in the form again. */
  onEdit: () => void;
}

/**
 * Tells when new terms can't reach the service, and which of them it doesn't take; otherwise they are only in the list. Also
 * what no field can take any more.
 */
export function WaitingTerms({ glossary, folderId, onEdit }: WaitingTermsProps) {
  const t = useTranslations("common.glossary");
  const { waiting, isStuck, retry, editWaiting } = glossary;
  const refused = waiting.filter(({ refusedCode }) => refusedCode !== undefined);
  const left = isStuck ? waiting.length - refused.length : 0;
  return (
    <div className="flex flex-col gap-2 not-empty:pt-3">
      {left > 0 && (
        <Notice
          tone="warn"
          layout="row"
          announce="status"
          actions={<NoticeAction onClick={retry}>{t("retry")}</NoticeAction>}
        >
          {t("waitingForNetwork", { count: left })}
        </Notice>
      )}
      {refused.map((refusal) => (
        <Notice
          key={refusal.key}
          tone="danger"
          layout="row"
          announce="alert"
          actions={
            <>
              <NoticeAction onClick={retry}>{t("retry")}</NoticeAction>
              <NoticeAction onClick={() => editWaiting(refusal, onEdit)}>{t("edit")}</NoticeAction>
            </>
          }
        >
          {refusal.refusedCode === DUPLICATE ? (
            t("duplicate", { term: refusal.term.term })
          ) : (
            <>
              <b className="font-semibold">{refusal.term.term}</b>{" "}
              {t("saveFailed", { code: refusal.refusedCode ?? "" })}
            </>
          )}
        </Notice>
      ))}
      <UnreadWords place={keptNewTerm(folderId)} />
      <UnreadWords place={keptWaitingTerms(folderId)} />
      <UnreadWords place={keptTerm(folderId)} />
    </div>
  );
}
