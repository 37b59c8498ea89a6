import type { ApiClient } from "@rurove/api-client/create-client";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { screen, within } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { AuthContext, type DesktopAuthContext } from "../../service/desktop-auth-provider";
import { registerApiClient } from "../../service/registry";
import { exampleSegments } from "../../transcript/testing/example-segments";
import { renderKit } from "../../ui/testing/render-kit";
import { ReviewParts } from "../review-parts";
import { PhoneReviewPage } from "./phone-review-page";

const t = createTranslator("ja", "common.review");
const transcript = exampleSegments("1 納期の話です。", "2 月末で合意します。");

const review = {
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
  },
  versions: [{ version: 1, status: "draft", source: "ai", at: "2026-09-14T01:00:00Z", by_name: null }],
  hidden_versions: [],
  generation: { state: "idle", remaining: 4, limit: 5 },
  transcript,
  transcript_state: { speakers: [], speaker_overrides: {}, speaker_order: [], cut_ranges_ms: [] },
  transcript_edit: { enabled: true, naming: true, blocked: null },
} as unknown as MinutesReview;

test("a line of the discussion shows what was said for it", async () => {
  const refuse = async () => Promise.reject(new TypeError("offline"));
  registerApiClient({ get: refuse, post: refuse } as unknown as ApiClient);
  const { user } = renderKit(
    <AuthContext value={{ session: null } as DesktopAuthContext}>
      <ReviewParts
        review={review}
        minutes={review.minutes as NonNullable<MinutesReview["minutes"]>}
        focus={{ item: null, segment: null, externalTools: false }}
        rename={{ run: vi.fn(), hasFailed: false } as never}
        onReview={vi.fn()}
        onRegenerate={vi.fn()}
      >
        <PhoneReviewPage />
      </ReviewParts>
    </AuthContext>,
  );
  await user.click(screen.getByRole("button", { name: /月末までに終える。/ }));
  const sheet = screen.getByRole("dialog", { name: t("phone.evidenceTitle", { count: 1 }) });
  expect(within(sheet).getByText("月末で合意します。")).toBeTruthy();
});
