import type { Preset } from "../../store/records/templates";

/** What a preset asks for beyond the common sections; it follows the agenda. */
const OWN_SECTION: Record<Preset, string> = {
  standard: "",
  recurring_progress: `## 前回からの進捗
- 〈前回の宿題・保留事項のうち、今回の会議で言及されたもの〉：〈発言どおりの状態（完了・継続・未着手など）〉
- 計画との差：〈計画に対する現在の状況〉
`,
  sales_meeting: `## 商談の概要
- お客様の課題：〈お客様が困っていること〉
- 提案：〈提案した内容〉
- 反応と懸念：〈お客様の反応と、気にしていた点〉
- 予算：〈発言中に出た金額〉
- 時期：〈お客様が望む時期〉
- 決裁：〈誰がどう決めるか〉
`,
  decision_approval: `## 決裁
- 論点：〈決定または承認する論点〉
- 比較した案：〈会議で比較した案〉
- 判断基準：〈費用・納期・品質・運用など、発言で示された基準〉
`,
};

const outline = (preset: Preset): string => `# 〈会議名〉
## 会議情報
- 開催日時：〈開催日時〉
- 開催場所：〈開催場所〉
- 参加者：〈参加者〉
- 欠席者：〈欠席者〉
## 本日の議題
- 〈議題〉
${OWN_SECTION[preset]}## 決定事項
- 〈決定内容の要約〉
  - 内容：〈決定の内容と前提条件〉
  - 決定者：〈発言中に出た氏名・組織名〉
  - 根拠：[HH:MM:SS] 〈話者ラベル〉「〈発言の引用〉」
## 変更・追加要望
- 〈変更・追加要望の要約〉
  - 内容：〈変更・追加の内容。影響範囲・費用・納期への影響もここに書く〉
## タスク
- 〈対応事項の要約〉
  - 内容：〈対応の内容〉
  - 担当：〈発言中に出た担当者〉
  - 期限：〈発言どおりの表現〉
## 保留・確認事項
- 〈保留または確認が必要な論点の要約〉
  - 内容：〈何が決まっていないか、何を確認するか〉
  - 確認先：〈誰に確認するか〉
## リスク・課題
- 〈リスク・課題の要約〉
  - 内容：〈想定される影響と現時点の対応方針〉
## 要件
- 〈要件の要約〉
  - 内容：〈要件の内容〉
## 討議内容
- 〈討議の要点〉
## 次回予定
- 開催日時：〈次回開催日時〉
- 議題：〈次回議題〉
`;

/** The four templates that come with the service. */
export const PRESET_OUTLINES: Record<Preset, string> = {
  standard: outline("standard"),
  recurring_progress: outline("recurring_progress"),
  sales_meeting: outline("sales_meeting"),
  decision_approval: outline("decision_approval"),
};
