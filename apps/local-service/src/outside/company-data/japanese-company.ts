import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";
import type { CompanyData } from "./company-data";
import { named, numbered } from "./options";

export const JAPANESE_COMPANY: CompanyData = {
  slackTeam: "komorebi",
  sites: {
    backlog: [`komorebi.${CONNECTOR_HOSTS.backlog[0]}`],
    jira: [`komorebi.${CONNECTOR_HOSTS.jira[0]}`, `komorebi-support.${CONNECTOR_HOSTS.jira[0]}`],
    slack: [],
    google_drive: [],
    notion: [],
    // That of Japan
    zoho_crm: CONNECTOR_HOSTS.zoho_crm.slice(-1),
    dropbox: [],
  },
  places: {
    slack: [
      { id: "C0ZENSHA1", label: "全社連絡", private: false },
      { id: "C0MYPAGE2", label: "マイページ刷新", private: false },
      { id: "C0EIGYOU3", label: "営業相談", private: true },
    ],
    google_drive: [
      { id: "1kaigi-shiryou", label: "会議資料" },
      { id: "1gijiroku", label: "議事録" },
      { id: "1untitled", label: "" },
    ],
    notion: [
      { id: "page:portal", label: "社内ポータル", parent_id: null },
      { id: "page:projects", label: "プロジェクト", parent_id: "page:portal" },
      { id: "data_source:minutes", label: "議事録", parent_id: "page:projects" },
      { id: "page:untitled", label: "", parent_id: null },
    ],
    zoho_crm: [
      { id: "Contacts:5001", label: "山本 恵子", detail: "ヤマモト商店" },
      { id: "Leads:6001", label: "駅前店の改装" },
      { id: "Deals:7001", label: "部品の年間契約" },
    ],
    dropbox: [
      { id: "dbx-minutes", label: "/議事録" },
      { id: "dbx-minutes-portal", label: "/議事録/マイページ" },
      { id: "dbx-sales", label: "/営業" },
    ],
  },
  projects: [
    { value: "KMR", label: "マイページ刷新" },
    { value: "KZN", label: "社内改善" },
  ],
  choices: {
    backlog: {
      issue_types: numbered(11, "タスク", "バグ", "要望"),
      priorities: numbered(2, "高", "中", "低"),
      milestones: numbered(21, "公開前", "公開後"),
      categories: numbered(31, "画面", "サーバー", "文言"),
    },
    jira: {
      issue_types: named("Task", "Story"),
      priorities: named("High", "Medium", "Low"),
      labels: named("公開", "移行"),
      components: named("Web", "Mail"),
    },
  },
  issues: [
    { value: "KMR-1", label: "マイページの公開" },
    { value: "KMR-12", label: "結合テスト" },
    { value: "KMR-20", label: "データ移行" },
    { value: "KZN-1", label: "棚と置き場の見直し" },
  ],
};
