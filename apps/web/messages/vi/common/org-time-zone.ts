import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/org-time-zone";

export const orgTimeZone = {
  name: "{name}<zone> ({utc})</zone>",
  about: "Về múi giờ",
  tip: "Tổ chức này hiển thị mọi ngày giờ theo {utc}. Múi giờ được đặt khi tổ chức bắt đầu sử dụng và không thể đổi về sau.",
} satisfies Translated<typeof ja.orgTimeZone>;
