import type { ApiClient } from "@rurove/api-client/create-client";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { type ReactNode, useState } from "react";
import { vi } from "vitest";
import { AuthContext, type DesktopAuthContext } from "../../service/desktop-auth-provider";
import { registerApiClient } from "../../service/registry";
import { exampleSegments } from "../../transcript/testing/example-segments";
import { renderKit } from "../../ui/testing/render-kit";
import type { Minutes } from "../editing/use-minutes-editing";
import { ReviewParts } from "../review-parts";
import type { ReviewFocus } from "../use-review";

const transcript = exampleSegments("1 納期の話です。", "2 月末で合意します。");

/** A draft whose one line rests on the second sentence */
export const exampleReview = (minutes: Partial<Minutes> = {}) =>
  ({
    session: { id: "m", title: "定例会", can_decide: true, source: "live" },
    minutes: {
      version: 1,
      revision: 1,
      status: "draft",
      source: "ai",
      language: "ja",
      body_markdown: `## 討議内容\n- 月末までに終える。 <!-- source: ${transcript[1]?.id} -->`,
      structured_content: null,
      items: [],
      stale_edits: 0,
      cut_evidence: 0,
      ...minutes,
    },
    versions: [{ version: 1, status: "draft", source: "ai", at: "2026-09-14T01:00:00Z", by_name: null }],
    hidden_versions: [],
    generation: { state: "idle", remaining: 4, limit: 5 },
    transcript,
    transcript_state: { speakers: [], speaker_overrides: {}, speaker_order: [], cut_ranges_ms: [] },
    transcript_edit: { enabled: true, naming: true, blocked: null },
  }) as unknown as MinutesReview;

/** Parts of the review page, with a service that answers only what the test is about. */
export function renderReview(
  parts: ReactNode,
  client: Partial<ApiClient> = {},
  minutes: Partial<Minutes> = {},
) {
  const refuse = async () => Promise.reject(new TypeError("offline"));
  registerApiClient({ get: refuse, post: refuse, ...client } as ApiClient);
  const page = (focus: Partial<ReviewFocus>) => (
    <Page minutes={minutes} focus={{ ...NOWHERE, ...focus }}>
      {parts}
    </Page>
  );
  const rendered = renderKit(page({}));
  /** Has the member follow a link that leads to the same page. */
  const follow = (focus: Partial<ReviewFocus>) => rendered.rerender(page(focus));
  return { ...rendered, follow };
}

const NOWHERE: ReviewFocus = { item: null, segment: null, externalTools: false };

interface PageProps {
  minutes: Partial<Minutes>;
  focus: ReviewFocus;
  children: ReactNode;
}

function Page({ minutes, focus, children }: PageProps) {
  const [review, setReview] = useState(() => exampleReview(minutes));
  return (
    <AuthContext value={{ session: null } as DesktopAuthContext}>
      <ReviewParts
        review={review}
        minutes={review.minutes as Minutes}
        focus={focus}
        rename={{ run: vi.fn(), error: null }}
        onReview={setReview}
        onRegenerate={vi.fn()}
      >
        {children}
      </ReviewParts>
    </AuthContext>
  );
}
