import type { Locale } from "@rurove/desktop-contract/paths";

export interface StatusTexts {
  readonly heading: string;
  readonly advice: string;
  readonly retry: string;
  readonly retrying: string;
}

export const STATUS_TEXTS: Record<Locale, StatusTexts> = {
  ja: {
    heading: "接続できませんでした",
    advice: "インターネット接続を確認して、もう一度お試しください。",
    retry: "もう一度試す",
    retrying: "接続を確認しています…",
  },
  en: {
    heading: "Unable to connect",
    advice: "Check your internet connection and try again.",
    retry: "Try again",
    retrying: "Checking the connection…",
  },
  vi: {
    heading: "Chưa thể kết nối",
    advice: "Kiểm tra kết nối mạng rồi thử lại.",
    retry: "Thử lại",
    retrying: "Đang kiểm tra kết nối…",
  },
};
