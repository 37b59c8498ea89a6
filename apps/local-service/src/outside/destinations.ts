import type { Destination } from "@rurove/desktop-contract/connectors";

export interface Target {
  id: string;
  label: string;
  parent_id?: string | null;
  detail?: string;
  private?: boolean;
}

export type FileFormat = "docx" | "md" | "gdoc";

export interface DestinationService {
  /** None where the minutes become a page, a note or a post. */
  formats: FileFormat[];
  transcript: boolean;
  audio: boolean;
  /** Folders can also be picked in the browser. */
  picker: boolean;
  targets: Target[];
  search: (query: string) => Target[];
  url: (delivery: {
    id: string;
    target: Target;
    file_name: string | null;
    format: FileFormat | null;
  }) => string | null;
}

const byName =
  (targets: Target[], shortest = 0) =>
  (query: string): Target[] => {
    const wanted = query.trim().toLowerCase();
    if (wanted.length < shortest) return [];
    return targets.filter(({ label, detail }) => `${label} ${detail ?? ""}`.toLowerCase().includes(wanted));
  };

/** Only the plainest characters stay as they are: links with others don't open. */
const quoted = (text: string): string =>
  encodeURIComponent(text).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

const channels: Target[] = [
  { id: "C0ZENSHA1", label: "全社連絡", private: false },
  { id: "C0MYPAGE2", label: "マイページ刷新", private: false },
  { id: "C0EIGYOU3", label: "営業相談", private: true },
];

const driveFolders: Target[] = [
  { id: "1kaigi-shiryou", label: "会議資料" },
  { id: "1gijiroku", label: "議事録" },
  { id: "1untitled", label: "" },
];

const notionPages: Target[] = [
  { id: "page:portal", label: "社内ポータル", parent_id: null },
  { id: "page:projects", label: "プロジェクト", parent_id: "page:portal" },
  { id: "data_source:minutes", label: "議事録", parent_id: "page:projects" },
  { id: "page:untitled", label: "", parent_id: null },
];

const customers: Target[] = [
  { id: "Contacts:5001", label: "山本 恵子", detail: "ヤマモト商店" },
  { id: "Leads:6001", label: "駅前店の改装" },
  { id: "Deals:7001", label: "部品の年間契約" },
];

const dropboxFolders: Target[] = [
  { id: "dbx-minutes", label: "/議事録" },
  { id: "dbx-minutes-portal", label: "/議事録/マイページ" },
  { id: "dbx-sales", label: "/営業" },
];

const DROPBOX_TOP: Target = { id: "/", label: "/" };

/** The outside services as far as minutes go there. */
export const DESTINATION_SERVICES: Record<Destination, DestinationService> = {
  slack: {
    formats: [],
    transcript: false,
    audio: false,
    picker: false,
    targets: channels,
    search: byName(channels),
    url: ({ id, target }) => {
      const stamp = String(Number.parseInt(id.replaceAll("-", "").slice(0, 12), 16))
        .padStart(16, "1")
        .slice(0, 16);
      return `https://komorebi.slack.com/archives/${target.id}/p${stamp}`;
    },
  },
  google_drive: {
    formats: ["docx", "md", "gdoc"],
    transcript: true,
    audio: true,
    picker: true,
    targets: driveFolders,
    search: byName(driveFolders),
    url: ({ id, format }) =>
      format === "gdoc"
        ? `https://docs.google.com/document/d/${id}/edit?usp=drivesdk`
        : `https://drive.google.com/file/d/${id}/view?usp=drivesdk`,
  },
  notion: {
    formats: [],
    transcript: true,
    audio: false,
    picker: false,
    targets: notionPages,
    search: byName(notionPages),
    url: ({ id }) => `https://www.notion.so/${id.replaceAll("-", "")}`,
  },
  zoho_crm: {
    formats: [],
    transcript: false,
    audio: false,
    picker: false,
    targets: customers,
    search: byName(customers, 2),
    url: () => null,
  },
  dropbox: {
    formats: ["docx", "md"],
    transcript: true,
    audio: true,
    picker: false,
    targets: dropboxFolders,
    search: byName(dropboxFolders),
    url: ({ target, file_name }) => {
      const path = target.label.split("/").map(quoted).join("/").replace(/\/$/, "");
      return `https://www.dropbox.com/home${path}?preview=${quoted(file_name ?? "")}`;
    },
  },
};

/** The folders right below one, which is named by its id or its path. */
export const dropboxChildren = (parent: string): { here: Target; targets: Target[] } | null => {
  const here =
    parent === "" || parent === "/"
      ? DROPBOX_TOP
      : dropboxFolders.find(({ id, label }) => id === parent || label === parent);
  if (!here) return null;
  const prefix = here === DROPBOX_TOP ? "/" : `${here.label}/`;
  const isChild = ({ label }: Target) =>
    label.startsWith(prefix) && !label.slice(prefix.length).includes("/");
  return { here, targets: dropboxFolders.filter(isChild) };
};
