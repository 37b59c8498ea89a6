import type { ApiClient } from "@rurove/api-client/create-client";
import { getSharedSpeech } from "@rurove/api-client/resources/shared-meetings";
import { useEffect, useMemo, useState } from "react";
import { useSelected } from "../../lib/store";
import type { ShownWords } from "./create-listening";
import { createReadAloud } from "./create-read-aloud";

interface ReadAloudOptions extends ShownWords {
  client: ApiClient;
  shareId: string;
  /** The share allows it. */
  enabled: boolean;
  /** The listener's device reads what it has a voice for. */
  usesPhone: boolean;
}

export function useReadAloud({ client, shareId, enabled, usesPhone, ...words }: ReadAloudOptions) {
  const { segments, draft, isComplete } = words;
  const [reader] = useState(() =>
    createReadAloud({
      getSpeech: ({ text, seq }) => getSharedSpeech(client, shareId, { text, seq }),
    }),
  );
  const shown = useMemo(() => ({ segments, draft, isComplete }), [segments, draft, isComplete]);
  useEffect(() => reader.follow(shown), [reader, shown]);
  useEffect(() => reader.letPhoneRead(usesPhone), [reader, usesPhone]);
  useEffect(() => {
    if (!enabled) reader.stop();
  }, [reader, enabled]);
  useEffect(() => reader.dispose, [reader]);
  return { ...useSelected(reader, (state) => state), start: reader.start, stop: reader.stop };
}
