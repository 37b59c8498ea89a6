import { useRef, useState } from "react";
import type { AudioPlayerHandle } from "../audio/audio-player";

/** The sentence that is looked at; the list and the player follow it. */
export function useTranscriptPlace() {
  const player = useRef<AudioPlayerHandle>(null);
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const [target, setTarget] = useState<{ key: string; keepsFocus?: boolean } | null>(null);
  return {
    player,
    selectedId,
    target,
    /** Brings a sentence into view, and changes nothing else. */
    bring: (id: string) => setTarget({ key: id, keepsFocus: true }),
    /** Shows a sentence, and sets the player to the first of some that can be heard. */
    show(id: string | null, ids: readonly string[] = id ? [id] : []) {
      setSelectedId(id);
      if (!id) return;
      setTarget({ key: id, keepsFocus: true });
      player.current?.selectSources(ids);
    },
  };
}

export type TranscriptPlace = ReturnType<typeof useTranscriptPlace>;
