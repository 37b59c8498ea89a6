import type { AskingClient } from "@rurove/api-client/create-client";
import { FEEDBACK_MAX_PICTURES, type Feedback, submitFeedback } from "@rurove/api-client/resources/feedback";
import { createKeptDraft } from "../kept-here/kept-draft";
import { createStore } from "../lib/store";
import { wordsNow } from "../saving/change-texts";
import { sendChange } from "../saving/send-change";
import { KEPT_FEEDBACK, KEPT_PICTURES } from "./kept-feedback";
import { readScreenshot, type ScreenshotProblem } from "./read-screenshot";

export interface FeedbackWords {
  body: string;
  category: NonNullable<Feedback["category"]> | null;
}

interface Screenshot {
  picture: Blob;
  /** Where the page finds it */
  url: string;
}

interface DraftState extends FeedbackWords {
  screenshots: readonly Screenshot[];
  /** How many are still being made ready */
  preparing: number;
  notice: ScreenshotProblem | "limitReached" | null;
  isSending: boolean;
  /** Why it wasn't sent the last time */
  failure: { error: unknown } | null;
}

/** Where it was written */
export type FeedbackPlace = Pick<Feedback, "pagePath" | "locale" | "viewportWidth" | "viewportHeight">;

/** Closed while it was being sent */
export const LEFT_FEEDBACK = "feedback";

const EMPTY: DraftState = {
  body: "",
  category: null,
  screenshots: [],
  preparing: 0,
  notice: null,
  isSending: false,
  failure: null,
};

/** What the member is about to say. It outlives the dialog, and the page too, until it is sent. */
export function createFeedbackDraft(client: AskingClient, read = readScreenshot) {
  const store = createStore<DraftState>(EMPTY);
  const { getState, set } = store;
  // Apart from each other: not every key writes the pictures anew.
  const keptWords = createKeptDraft(client, KEPT_FEEDBACK);
  const keptPictures = createKeptDraft(client, KEPT_PICTURES);
  /** A picture that is ready only after the draft was sent belongs to no other. */
  let draft = {};
  let sending: Promise<boolean> | null = null;

  const say = (change: Partial<FeedbackWords>) => {
    set(change);
    const { body, category } = getState();
    keptWords.write(body || category ? { body, category } : null);
  };
  const show = (screenshots: readonly Screenshot[]) => {
    set({ screenshots });
    keptPictures.write(screenshots.length > 0 ? screenshots.map(({ picture }) => picture) : null);
  };
  const withUrl = (picture: Blob): Screenshot => ({ picture, url: URL.createObjectURL(picture) });
  const forgetUrls = () => {
    for (const { url } of getState().screenshots) URL.revokeObjectURL(url);
  };

  const clear = () => {
    forgetUrls();
    draft = {};
    set(EMPTY);
    keptWords.write(null);
    keptPictures.write(null);
  };
  const submit = async (place: FeedbackPlace): Promise<boolean> => {
    const { body, category, screenshots } = getState();
    set({ isSending: true, failure: null });
    try {
      await sendChange(
        {
          of: "feedback",
          wish: JSON.stringify([body, category, screenshots.map(({ url }) => url)]),
          texts() {
            const t = wordsNow("common.feedback");
            return { done: t("sent"), failed: t("notSent") };
          },
          send: (whole, request_id) =>
            submitFeedback(whole, {
              ...place,
              request_id,
              body: body.trim(),
              category: category ?? undefined,
              screenshots: screenshots.map(({ picture }) => picture),
            }),
          ifLost: "again",
          onDone: clear,
          // Perhaps with other words by then.
          again: () => send(place),
          editor: { kind: LEFT_FEEDBACK, saving: null },
        },
        store.isWatched,
      );
      return true;
    } catch (error) {
      set({ isSending: false, failure: { error } });
      return false;
    }
  };

  /** Once, however often it is asked. True when it has arrived; otherwise everything stays as it was. */
  const send = (place: FeedbackPlace): Promise<boolean> => {
    sending ??= submit(place).finally(() => {
      sending = null;
    });
    return sending;
  };

  return {
    ...store,
    say,
    send,
    async resume(): Promise<void> {
      const current = draft;
      const [words, pictures = []] = await Promise.all([keptWords.read(), keptPictures.read()]);
      const { body, category, screenshots, preparing } = getState();
      // Whoever was faster than the storage goes on with what is on the screen.
      if (current !== draft) return;
      if (!body && !category) set({ ...words });
      if (screenshots.length + preparing === 0) set({ screenshots: pictures.map(withUrl) });
    },
    async add(files: readonly File[]): Promise<void> {
      if (files.length === 0) return;
      const current = draft;
      const { screenshots, preparing } = getState();
      const taken = files.slice(0, Math.max(0, FEEDBACK_MAX_PICTURES - screenshots.length - preparing));
      set({
        preparing: preparing + taken.length,
        notice: taken.length < files.length ? "limitReached" : null,
      });
      for (const file of taken) {
        const picture = await read(file);
        if (current !== draft) return;
        set({ preparing: getState().preparing - 1 });
        if (typeof picture === "string") set({ notice: picture });
        else show([...getState().screenshots, withUrl(picture)]);
      }
    },
    remove(screenshot: Screenshot): void {
      URL.revokeObjectURL(screenshot.url);
      show(getState().screenshots.filter((other) => other !== screenshot));
    },
    dispose(): void {
      draft = {};
      forgetUrls();
    },
  };
}

export type FeedbackDraft = ReturnType<typeof createFeedbackDraft>;
