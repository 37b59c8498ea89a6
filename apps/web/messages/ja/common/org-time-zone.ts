export const orgTimeZone = {
  name: "{name}<zone>（{utc}）</zone>",
  about: "タイムゾーンについて",
  tip: "この組織では、日時をすべて {utc} で表示します。タイムゾーンは組織の利用開始時に決まり、あとから変更することはできません。",
} as const;
