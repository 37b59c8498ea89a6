import { searchDestinationTargets } from "@rurove/api-client/resources/minutes-destinations";
import { useEffect, useEffectEvent } from "react";
import { useTranslations } from "../../../messages";
import { Button, FormField, Select, Skeleton } from "../../../ui";
import { usePlaces } from "../../sending/use-places";
import type { PlacesProps } from "../places/places-props";
import { useBrowserPick } from "./use-browser-pick";

/** Folders used lately, and the way to all others through the browser. */
export function DriveFolders({
  sessionId,
  bindingId,
  options,
  chosen,
  note,
  disabled,
  onChoose,
  onError,
}: PlacesProps) {
  const t = useTranslations("connectors.sendTo.driveModal");
  const { data, isPending, isError } = usePlaces(onError, searchDestinationTargets, sessionId, bindingId, "");
  const { status, begin, forget } = useBrowserPick({ sessionId, bindingId, onPick: onChoose, onError });
  // What is picked now would change where the minutes go while they are on their way.
  const forgetPick = useEffectEvent(forget);
  useEffect(() => {
    if (disabled) forgetPick();
  }, [disabled]);

  const recent = data?.targets ?? [];
  const isListed = !chosen || recent.some(({ id }) => id === chosen.id);
  const folders = isListed ? recent : [chosen, ...recent];
  const isPicking = status === "opening";
  const notes = {
    idle: null,
    opening: null,
    waiting: t("browserWaiting"),
    timedOut: t("browserTimedOut"),
    failed: t("pickerFailed"),
  };
  return (
    <div className="flex flex-wrap items-end gap-2">
      <div className="min-w-60 flex-1">
        {isPending ? (
          <Skeleton className="h-18 w-full" />
        ) : (
          <FormField label={t("folder")}>
            <Select
              value={chosen?.id ?? ""}
              disabled={disabled || isPicking || folders.length === 0}
              onChange={(event) => {
                forget();
                onChoose(folders.find(({ id }) => id === event.target.value) ?? null);
              }}
            >
              {!chosen && (
                <option value="" disabled>
                  {t("noFolder")}
                </option>
              )}
              {folders.map(({ id, label }) => (
                <option key={id} value={id}>
                  {label || t("unnamedFolder")}
                </option>
              ))}
            </Select>
          </FormField>
        )}
      </div>
      {options.picker && (
        <Button
          type="button"
          size="lg"
          className="min-h-touch max-sm:order-1"
          disabled={disabled}
          busy={isPicking}
          onClick={() => void begin()}
        >
          {t("choose")}
        </Button>
      )}
      {note && <p className="phrase w-full text-ink-600 text-xs">{note}</p>}
      <p
        role="status"
        className={`phrase w-full max-sm:order-1 text-xs empty:hidden ${status === "failed" ? "text-danger-600" : "text-ink-600"}`}
      >
        {notes[status]}
      </p>
      {isError && <p className="phrase w-full text-danger-600 text-xs">{t("foldersFailed")}</p>}
    </div>
  );
}
