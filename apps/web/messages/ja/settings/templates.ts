export const templateNotes = {
  retry: "再試行",
  policyTitle: "議事録からのテンプレート作成",
  policyError: "設定を変更できませんでした。もう一度お試しください。",
  policyOffImpact:
    "この組織のメンバーは、議事録からテンプレートを作成できなくなります。作成済みのテンプレートはそのまま残ります。",
  policyCreditsHelp: "回数の上限はありません。作成するたびに、作成した人のAIクレジットを使います。",
} as const;

export const templateManager = {
  inheritOrg: "組織の既定に合わせる（{preset}）",
  setByOwner: "フォルダの既定",
  followsOrg: "組織の既定",
  savedFolderDefault: "保存しました。このフォルダでこれから作成する会議に使います。",
  defaultFailed: "既定のテンプレートを変更できませんでした。もう一度お試しください。（エラーコード: {code}）",
  preview: "プレビュー",
  discardTitle: "変更を破棄しますか？",
  discardMessage: "このテンプレートの、保存していない変更は失われます。",
  keepEditing: "編集を続ける",
  discard: "破棄する",
} as const;

export const templateWorkbench = {
  structure: "構成",
  structureHelp:
    "見出し {count}件。鍵の付いた見出しには、会議の情報と自動で抽出する項目が入るため、名前の変更や削除はできません。",
  viewFull: "全体を見る",
  edit: "編集",
  editing: "テンプレートを編集",
  editingNamed: "テンプレートを編集：{name}",
  locked: "変更できない見出し",
  sample: "記入例",
  sampleHelp: "実際の内容は、AIが会議をもとに書きます。",
  editHelp: "見出しと、その下に書く内容を編集できます。",
  editHelpPlaceholders: "〈 〉の中は、AIが会議の内容に置き換えます。",
  editHelpTime: "日時は、会議の記録から自動で入ります。",
  editHelpFixed: "鍵の付いた見出しは、名前の変更や削除ができません。",
  editHelpSections: "鍵のない見出しは、追加・変更・削除ができます。",
  addSectionLabel: "新しい見出しの名前",
  addSectionPlaceholder: "例：次回までの準備",
  addSection: "見出しを追加",
  sectionTitle: "見出しの名前",
  sectionNameFixed: "「{name}」の名前は変更できません。",
  removeSection: "見出しを削除",
  removeTitle: "「{title}」を削除しますか？",
  removeBody: "この見出しの下の内容も削除されます。",
  removeConfirm: "削除する",
  removeCancel: "キャンセル",
  contents: "目次",
  overview: "概要",
  empty: "見出しはまだありません。",
  close: "閉じる",
  flexibleEditHelp: "見出しの名前・順序・内容を自由に変えられます。",
  v2EditHelp: "タイトル、会議情報、見出し、表の列を編集できます。",
  editThis: "このテンプレートを編集",
} as const;

export const templatePicker = {
  preview: "プレビュー",
} as const;

export const templateWritingGuidance = {
  title: "書き方の希望",
  label: "AIに伝える書き方の希望",
  example: "例：結論を先に、短い文で書く。金額と日付は省かない。",
  help: "文体、詳しさ、重点を書いてください。事実・見出し・表の形・議事録の言語は変わりません。空欄の場合は、標準の書き方になります。",
  limit: "{count} / {max} 文字",
  previewHelp: "AIは、この希望に沿って議事録を書きます。",
} as const;
