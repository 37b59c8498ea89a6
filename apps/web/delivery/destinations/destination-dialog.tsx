import type { DestinationTarget, DestinationView } from "@rurove/api-client/resources/minutes-destinations";
import { type ComponentType, useState } from "react";
import { useSendTime } from "../../connectors/use-send-time";
import { useTranslations } from "../../messages";
import { Button, Skeleton } from "../../ui";
import { DeliveryDialog } from "../controls/delivery-dialog";
import { DialogSection } from "../controls/dialog-section";
import type { DestinationModalProps } from "../send-modal-props";
import { ArrivingText } from "../sending/arriving-text";
import { inOrderOfKind, isOnItsWay, isUnsettled, resultsAt, resultsOf } from "../sending/destination-results";
import { isTold, type Outlook, outlookOf } from "../sending/outlook-of";
import { SendOutcome } from "../sending/send-outcome";
import { SendTrouble } from "../sending/send-trouble";
import { useDestinationSend } from "../sending/use-destination-send";
import { ContentsForm } from "./contents-form";
import type { DestinationTexts } from "./destination-texts";
import type { PlacesProps } from "./places/places-props";
import { type ChosenContents, chosenContents, contentsRequest, useWishes } from "./save-contents";
import { SaveResults } from "./save-results";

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
  const bindingId = account.binding_id;
  const { send, state } = useDestinationSend({ sessionId, version, bindingId });
  const { view, trouble, step, tracked, lastTarget, gaveUp } = state;
  const [picked, pick] = useState<DestinationTarget | null>();
  const place = picked === undefined ? lastTarget : picked;
  const { wishes, wish, format, chooseFormat } = useWishes();

  const contents = view && chosenContents(view, wishes, format);
  const request = contents && contentsRequest(contents);
  const choice = place && request && { target_id: place.id, target_label: place.label, ...request };
  const outlook: Outlook | null = choice && outlookOf(state, choice);

  const there = resultsAt(view, place?.id ?? null);
  const followed = resultsOf(view, tracked);
  // The oldest first, so that recordings keep their order.
  const earlier = there.filter((one) => isUnsettled(one) && !tracked.includes(one.id)).toReversed();
  const results = inOrderOfKind([...followed, ...earlier]);
  const savedBefore = there.find(({ kind }) => kind === "minutes");
  const isLocked = step !== "idle" || trouble !== null;

  const missing = () => {
    if (!view || trouble) return null;
    return place ? t("nothingChosen") : t("noFolder");
  };
  const willDo = !trouble && place && contents && outlook && (
    <>
      {willSave(place, contents)}
      {savedBefore?.state === "sent" && (
        <span className="block font-normal text-ink-600 text-xs">
          {t("alreadySaved", { at: sendTime(savedBefore.at) })}
        </span>
      )}
    </>
  );
  return (
    <DeliveryDialog
      title={t("title")}
      narrow={narrow}
      busy={step === "posting"}
      canLeave
      onClose={onClose}
      returnFocus={returnFocus}
      outlook={willDo || missing()}
      outcome={
        outlook &&
        !trouble &&
        isTold(outlook.says) && (
          <SendOutcome
            texts={texts}
            says={outlook.says}
            doneText={followed.every((one) => one.state === "sent") ? t("stateSent") : null}
            slowText={gaveUp && followed.some(isOnItsWay) ? t("continuesInBackground") : null}
          />
        )
      }
      actions={
        <Button
          type="button"
          variant="primary"
          size="lg"
          busy={step === "posting"}
          disabled={step !== "posting" && (trouble !== null || !outlook?.canSend)}
          onClick={() => choice && void send.send(choice)}
        >
          {t("submit")}
        </Button>
      }
    >
      <div className="flex flex-col gap-5">
        <SendTrouble
          trouble={trouble}
          provider={account.provider}
          reconnectText={t("reconnect")}
          onReload={() => void send.load()}
          onLeave={onClose}
        />
        {view ? (
          <div className={narrow ? "flex flex-col gap-5" : "grid gap-x-7 gap-y-5 min-[900px]:grid-cols-2"}>
            <Places
              sessionId={sessionId}
              bindingId={bindingId}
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
                  onWish={(kind, isWished) => wish({ ...wishes, [kind]: isWished })}
                  onFormat={chooseFormat}
                />
              )}
              {results.length > 0 && (
                <SaveResults
                  texts={texts}
                  openLabel={openLabel}
                  results={results}
                  press={tracked.length > 0 ? tracked : null}
                  disabled={isLocked}
                  onRetry={(id) =>
                    void send.retry(
                      id,
                      results.map((one) => one.id),
                    )
                  }
                />
              )}
            </div>
          </div>
        ) : (
          !trouble && <Skeleton className="h-77 w-full" />
        )}
      </div>
    </DeliveryDialog>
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
