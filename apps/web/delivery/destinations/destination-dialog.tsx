import type { DestinationTarget, DestinationView } from "@rurove/api-client/resources/minutes-destinations";
import type { ComponentType } from "react";
import { useSendTime } from "../../connectors/use-send-time";
import { useTranslations } from "../../messages";
import { Skeleton } from "../../ui";
import { DialogSection } from "../controls/dialog-section";
import type { DestinationModalProps } from "../send-modal-props";
import { ArrivingText } from "../sending/arriving-text";
import { isTold } from "../sending/outlook-of";
import { SendDialog } from "../sending/send-dialog";
import { SendOutcome } from "../sending/send-outcome";
import { ContentsForm } from "./contents-form";
import type { DestinationTexts } from "./destination-texts";
import type { PlacesProps } from "./places/places-props";
import type { ChosenContents } from "./save-contents";
import { SaveResults } from "./save-results";
import { useSaving } from "./use-saving";

interface DestinationDialogProps extends DestinationModalProps {
  /** Whose words it speaks */
  texts: DestinationTexts;
  /** Leads to what has arrived */
  openLabel: string;
  Places: ComponentType<PlacesProps>;
  /** What a press does with the chosen place */
  willSave: (place: DestinationTarget, contents: ChosenContents) => string;
  /** The places take one line only */
  narrow?: boolean;
}

/** Saves approved minutes, and what belongs to them, at a place outside. */
export function DestinationDialog({
  sessionId,
  meetingTitle,
  version,
  account,
  onClose,
  returnFocus,
  texts,
  openLabel,
  Places,
  willSave,
  narrow = false,
}: DestinationDialogProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const sendTime = useSendTime();
  const { binding_id: bindingId, provider } = account;
  const minutes = { sessionId, meetingTitle, version, bindingId, provider };
  const { send, state, place, pick, contents, choice, outlook, results, savedBefore, ...saving } =
    useSaving(minutes);
  const { view, trouble, step, tracked, lastTarget } = state;
  const isLocked = step !== "idle" || trouble !== null;

  const willDo = place && contents && outlook && (
    <>
      {willSave(place, contents)}
      {savedBefore && (
        <span className="block font-normal text-ink-600 text-xs">
          {t("alreadySaved", { at: sendTime(savedBefore.at) })}
        </span>
      )}
    </>
  );
  const missing = view && t(place ? "nothingChosen" : "noFolder");
  return (
    <SendDialog
      {...{ texts, account, narrow, step, trouble, onClose, returnFocus }}
      onReload={() => void send.load()}
      outlook={willDo || missing}
      outcome={
        outlook &&
        isTold(outlook.says) && (
          <SendOutcome
            sessionId={sessionId}
            onLeave={onClose}
            texts={texts}
            says={outlook.says}
            doneText={saving.isAllSaved ? t("stateSent") : null}
            slowText={saving.isSlow ? t("continuesInBackground") : null}
          />
        )
      }
      action={{
        label: t("submit"),
        canPress: outlook?.canSend ?? false,
        press: () => choice && void send.send(choice),
      }}
    >
      {view ? (
        <div className={narrow ? "flex flex-col gap-5" : "grid gap-x-7 gap-y-5 min-[900px]:grid-cols-2"}>
          <Places
            sessionId={sessionId}
            bindingId={minutes.bindingId}
            options={view.options}
            chosen={place}
            note={place && place.id === lastTarget?.id ? t("lastUsed") : null}
            disabled={isLocked}
            onChoose={pick}
            onError={send.report}
          />
          <div className="flex min-w-0 flex-col gap-5">
            {view.options.formats.length === 0 && <Preview texts={texts} view={view} />}
            {contents && (
              <ContentsForm
                texts={texts as "driveModal"}
                view={view}
                chosen={contents}
                disabled={isLocked}
                onWish={saving.wish}
                onFormat={saving.chooseFormat}
              />
            )}
            {results.length > 0 && (
              <SaveResults
                texts={texts}
                provider={account.provider}
                openLabel={openLabel}
                results={results}
                press={tracked.length > 0 ? tracked : null}
                disabled={isLocked}
                onRetry={saving.retry}
              />
            )}
          </div>
        </div>
      ) : (
        !trouble && <Skeleton className="h-77 w-full" />
      )}
    </SendDialog>
  );
}

function Preview({ texts, view }: { texts: DestinationTexts; view: DestinationView }) {
  const t = useTranslations(`connectors.sendTo.${texts}` as "connectors.sendTo.notionModal");
  return (
    <DialogSection title={t("preview")}>
      <ArrivingText text={view.preview_text} />
    </DialogSection>
  );
}
