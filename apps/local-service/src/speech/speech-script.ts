import type { Locale } from "@rurove/desktop-contract/paths";

/** What is said in an example meeting. The speech socket says the same to whoever talks to it. */
export interface ScriptLine {
  speaker: string;
  /** Start on the meeting's clock in seconds. */
  at: number;
  language: string;
  text: string;
  translations: Record<string, string>;
}

const lineIn =
  <Own extends Locale>(language: Own) =>
  (
    at: number,
    speaker: number,
    text: string,
    translations: Record<Exclude<Locale, Own>, string>,
  ): ScriptLine => ({
    speaker: String(speaker),
    at,
    language,
    text,
    translations,
  });

const japanese = lineIn("ja");
const english = lineIn("en");

export const JAPANESE_SCRIPT: ScriptLine[] = [
  japanese(4, 1, "それでは、第8回の定例会を始めます。", {
    en: "Let's start the eighth regular meeting.",
    vi: "Chúng ta bắt đầu cuộc họp định kỳ lần thứ 8.",
  }),
  japanese(9, 1, "今日は結合テストの状況と公開日の確認が中心です。", {
    en: "Today is mainly about integration testing and the release date.",
    vi: "Hôm nay chủ yếu xem tình hình kiểm thử tích hợp và ngày phát hành.",
  }),
  japanese(17, 2, "結合テストは予定の120件のうち112件が終わりました。", {
    en: "Of 120 planned integration tests, 112 are done.",
    vi: "Trong 120 ca kiểm thử tích hợp đã xong 112 ca.",
  }),
  japanese(26, 2, "残りの8件は、通知メールの不具合の修正待ちです。", {
    en: "The other eight wait for a fix in the notification mails.",
    vi: "8 ca còn lại đang chờ sửa lỗi email thông báo.",
  }),
  japanese(35, 3, "修正はいつごろ終わりそうですか。", {
    en: "When do you expect the fix?",
    vi: "Khi nào thì sửa xong?",
  }),
  japanese(39, 2, "水曜の夕方までに直して、木曜に再テストします。", {
    en: "I'll fix it by Wednesday evening, and we retest on Thursday.",
    vi: "Chiều thứ Tư tôi sửa xong, thứ Năm kiểm thử lại.",
  }),
  japanese(48, 1, "では、木曜の再テストで全件合格なら、結合テストは完了とします。", {
    en: "If everything passes on Thursday, integration testing is complete.",
    vi: "Nếu thứ Năm đạt hết thì kiểm thử tích hợp hoàn tất.",
  }),
  japanese(58, 3, "公開日は予定どおり来月1日で進めたいです。", {
    en: "I'd like to keep the release on the first of next month.",
    vi: "Tôi muốn giữ ngày phát hành là mùng 1 tháng sau.",
  }),
  japanese(65, 1, "わかりました。公開日は来月1日で決定します。", {
    en: "All right. We release on the first of next month.",
    vi: "Được. Ngày phát hành chốt là mùng 1 tháng sau.",
  }),
  japanese(74, 4, "ログイン画面の説明文を短くしてほしいという声が、サポートに3件来ています。", {
    en: "Support has had three requests for a shorter text on the login screen.",
    vi: "Bộ phận hỗ trợ nhận ba yêu cầu rút ngắn phần giải thích ở màn hình đăng nhập.",
  }),
  japanese(85, 1, "スマートフォンで2行に収まる長さに直しましょう。", {
    en: "Let's shorten it to two lines on a phone.",
    vi: "Hãy sửa cho vừa hai dòng trên điện thoại.",
  }),
  japanese(92, 4, "文言の案は、私が金曜までに作ります。", {
    en: "I'll draft the wording by Friday.",
    vi: "Tôi sẽ soạn câu chữ trước thứ Sáu.",
  }),
  japanese(100, 3, "ちょっと空調の音が大きいですね。", {
    en: "The air conditioning is rather loud.",
    vi: "Tiếng điều hòa hơi to nhỉ.",
  }),
  japanese(104, 1, "少し下げておきます。", {
    en: "I'll turn it down a little.",
    vi: "Để tôi giảm bớt một chút.",
  }),
  japanese(109, 3, "請求書は、過去何年分までダウンロードできるようにしますか。", {
    en: "How many years of invoices should people be able to download?",
    vi: "Hóa đơn cho tải về được bao nhiêu năm trước?",
  }),
  japanese(117, 1, "経理に確認しないと決められないので、持ち帰ります。", {
    en: "I can't decide that without accounting, so I'll ask them.",
    vi: "Phải hỏi kế toán mới quyết được, nên tôi sẽ trả lời sau.",
  }),
  japanese(125, 2, "データ移行が夜間の2時間で終わるか、少し心配です。", {
    en: "I'm a little worried whether the data migration fits into two hours at night.",
    vi: "Tôi hơi lo việc chuyển dữ liệu có xong trong hai giờ ban đêm không.",
  }),
  japanese(133, 2, "件数が増えているので、来週リハーサルをさせてください。", {
    en: "There are more records now, so let me rehearse it next week.",
    vi: "Số lượng đang tăng, nên tuần sau cho tôi chạy thử.",
  }),
  japanese(141, 1, "お願いします。移行中は、お知らせ画面を出すことを条件にします。", {
    en: "Please do. One condition: a notice is shown during the migration.",
    vi: "Nhờ anh. Điều kiện là phải hiện màn hình thông báo trong lúc chuyển.",
  }),
  japanese(151, 3, "販売店への案内は、営業から一斉に送ります。", {
    en: "Sales will write to all dealers at once.",
    vi: "Bên kinh doanh sẽ gửi thông báo cho tất cả đại lý cùng lúc.",
  }),
  japanese(159, 4, "英語とベトナム語の画面も、同じ日に公開しますか。", {
    en: "Do the English and Vietnamese screens go live on the same day?",
    vi: "Màn hình tiếng Anh và tiếng Việt có ra mắt cùng ngày không?",
  }),
  japanese(166, 1, "はい、3言語を同時に公開します。", {
    en: "Yes, all three languages at the same time.",
    vi: "Có, cả ba ngôn ngữ cùng lúc.",
  }),
  japanese(172, 1, "次回は来週の同じ時間です。ありがとうございました。", {
    en: "Next time is the same hour next week. Thank you.",
    vi: "Lần tới vào giờ này tuần sau. Cảm ơn mọi người.",
  }),
];

export const ENGLISH_SCRIPT: ScriptLine[] = [
  english(3, 1, "Good morning, let's go through the relaunch list.", {
    ja: "おはようございます。リニューアルの一覧を確認しましょう。",
    vi: "Chào buổi sáng, chúng ta xem danh sách việc ra mắt lại nhé.",
  }),
  english(9, 2, "The new homepage is ready for review.", {
    ja: "新しいトップページは確認できる状態です。",
    vi: "Trang chủ mới đã sẵn sàng để xem lại.",
  }),
  english(14, 2, "I still need two photos from the client.", {
    ja: "お客様からの写真がまだ2枚足りません。",
    vi: "Tôi vẫn cần hai tấm ảnh từ khách hàng.",
  }),
  english(19, 1, "Then we review the homepage on Thursday.", {
    ja: "では、トップページは木曜に確認しましょう。",
    vi: "Vậy thứ Năm chúng ta xem lại trang chủ.",
  }),
  english(24, 1, "The contact form still writes to the old address.", {
    ja: "問い合わせフォームは、まだ古い宛先に送られています。",
    vi: "Biểu mẫu liên hệ vẫn gửi đến địa chỉ cũ.",
  }),
  english(30, 1, "Tom, could you fix that by tomorrow?", {
    ja: "トムさん、明日までに直せますか。",
    vi: "Tom, anh sửa trước ngày mai được không?",
  }),
  english(35, 2, "Sure, I'll change it this afternoon.", {
    ja: "はい、今日の午後に変えます。",
    vi: "Được, chiều nay tôi đổi.",
  }),
  english(40, 1, "We go live on the twentieth, as planned.", {
    ja: "公開は予定どおり20日です。",
    vi: "Chúng ta ra mắt ngày 20 như kế hoạch.",
  }),
];
