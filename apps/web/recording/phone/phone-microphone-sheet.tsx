import { useEffect, useState } from "react";
import { CheckIcon, WarningIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { isResumable } from "../../recording-parts/controls/is-resumable";
import { BottomSheet, Button } from "../../ui";
import type { LivePage } from "../live-page";
import { canChangeSources } from "../recorder/what-can-be-done";
import { useAudioInputs } from "../sources/use-audio-inputs";
import { OnlineHint } from "./online-hint";
import { PhoneChoice, PhoneRow, PhoneRows } from "./phone-rows";

const SOUND_LEVEL = 0.1;
/** People breathe between two sentences. */
const HOLD_MS = 3000;
const STEPS = 20;

interface PhoneMicrophoneSheetProps {
  page: LivePage;
  onClose: () => void;
}

/** Whether the microphone hears anything, and which one it is. */
export function PhoneMicrophoneSheet({ page, onClose }: PhoneMicrophoneSheetProps) {
  const { recorder, languages } = page;
  const { t } = languages;
  const { state } = recorder;
  const isConnected = useSelected(state, ({ connectionStatus }) => connectionStatus.mic);
  const isPaused = useSelected(state, ({ lifecycle }) => isResumable(lifecycle));
  const canConnect = useSelected(state, canChangeSources);
  const chosen = useSelected(state, ({ micDeviceId }) => micDeviceId);
  const level = useSelected(state, (current) => current.level);
  // Whoever opens it between two sentences is not told that nothing is heard.
  const [wasHeard] = useState(() => isConnected && state.getState().silentMs < HOLD_MS);
  const isReceiving = useRecentSound(isConnected ? level : 0, wasHeard);
  const inputs = useAudioInputs(isConnected);
  const [isChoosing, setChoosing] = useState(false);

  const nameOf = (id: string | null): string => {
    const place = inputs.findIndex(({ deviceId }) => deviceId === id);
    return place < 0
      ? t("micDeviceDefault")
      : inputs[place]?.label || t("micDeviceFallback", { n: place + 1 });
  };
  const lit = isConnected ? Math.round(level * STEPS) : 0;
  return (
    <BottomSheet title={t("sourceStatusMic")} closeLabel={t("close")} onClose={onClose}>
      <div className="flex flex-col gap-3">
        <p
          role="status"
          className={`flex items-center gap-2 ${isReceiving ? "text-ok-600" : "text-warn-700"}`}
        >
          {isReceiving ? <CheckIcon /> : <WarningIcon />}
          {t(isReceiving ? "phone.micReceiving" : "phone.micSilent")}
        </p>
        <div aria-hidden="true" className="grid grid-flow-col gap-1">
          {Array.from({ length: STEPS }, (_, step) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a segment is its place
            <i key={step} className={`h-1.5 rounded-full ${step < lit ? "bg-ok-600" : "bg-ink-200"}`} />
          ))}
        </div>
        {!isConnected &&
          (isPaused ? (
            <p className="phrase text-ink-600">{t("phone.micResumeHint")}</p>
          ) : (
            <Button
              type="button"
              size="lg"
              aria-label={t("sourceConnectMic")}
              busy={!canConnect}
              onClick={() => void recorder.connectSource("mic")}
            >
              {t("connect")}
            </Button>
          ))}
        <PhoneRows>
          <PhoneRow
            label={t("phone.micToUse")}
            value={nameOf(chosen)}
            disabled={!isConnected}
            onClick={() => setChoosing(true)}
          />
        </PhoneRows>
        <OnlineHint {...page} />
      </div>
      {isChoosing && (
        <BottomSheet title={t("phone.micToUse")} closeLabel={t("close")} onClose={() => setChoosing(false)}>
          {[null, ...inputs.map(({ deviceId }) => deviceId)].map((id) => (
            <PhoneChoice
              key={id}
              label={nameOf(id)}
              chosen={id === chosen}
              onClick={() => {
                void recorder.changeMicrophone({ micDeviceId: id });
                setChoosing(false);
              }}
            />
          ))}
        </BottomSheet>
      )}
    </BottomSheet>
  );
}

/** True until it has been quiet for a while. */
function useRecentSound(level: number, wasHeard: boolean): boolean {
  const [isRecent, setRecent] = useState(wasHeard);
  const isLoud = level >= SOUND_LEVEL;
  useEffect(() => {
    if (isLoud) {
      setRecent(true);
      return;
    }
    const timer = setTimeout(() => setRecent(false), HOLD_MS);
    return () => clearTimeout(timer);
  }, [isLoud]);
  return isRecent;
}
