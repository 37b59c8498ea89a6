import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";
import type { Destination } from "@rurove/desktop-contract/connectors";
import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";
import type { Binding } from "../store/records/connectors";
import type { FileFormat } from "../store/records/deliveries";
import type { Store } from "../store/store";
import { companyDataFor } from "./company-data/company-data-for";

export interface DestinationService {
  /** None where the minutes become a page, a note or a post. */
  formats: FileFormat[];
  transcript: boolean;
  audio: boolean;
  /** Its folders are read one level at a time, from the top down. */
  levels: boolean;
  /** Folders can also be picked in the browser. */
  picker: boolean;
  /** Letters before a search finds anything. */
  shortestQuery: number;
  /** How words are written there that mean nothing but themselves */
  plain?: (text: string) => string;
  url: (arrival: {
    id: string;
    target: DestinationTarget;
    file_name: string | null;
    format: FileFormat | null;
    address: string;
    slackTeam: string;
  }) => string;
}

/** Only the plainest characters stay as they are: links with others don't open. */
const quoted = (text: string): string =>
  encodeURIComponent(text).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

const TOP: DestinationTarget = { id: "/", label: "/" };

/** Where the tab of a record is called otherwise than its kind. */
const CRM_TABS: Record<string, string> = { Deals: "Potentials" };

/** The outside services as far as minutes go there. */
export const DESTINATION_SERVICES: Record<Destination, DestinationService> = {
  slack: {
    formats: [],
    transcript: false,
    audio: false,
    levels: false,
    picker: false,
    shortestQuery: 0,
    // Between angle brackets a post calls people: <!channel>
    plain: (text) => text.replaceAll("&", "&amp;").replaceAll("<", "&lt;").replaceAll(">", "&gt;"),
    url: ({ id, target, slackTeam }) => {
      const stamp = String(Number.parseInt(id.replaceAll("-", "").slice(0, 12), 16))
        .padStart(16, "1")
        .slice(0, 16);
      return `https://${slackTeam}.${CONNECTOR_HOSTS.slack[0]}/archives/${target.id}/p${stamp}`;
    },
  },
  google_drive: {
    formats: ["docx", "md", "gdoc"],
    transcript: true,
    audio: true,
    levels: false,
    picker: true,
    shortestQuery: 0,
    url: ({ id, format }) => {
      const [drive, docs = drive] = CONNECTOR_HOSTS.google_drive;
      return format === "gdoc"
        ? `https://${docs}/document/d/${id}/edit?usp=drivesdk`
        : `https://${drive}/file/d/${id}/view?usp=drivesdk`;
    },
  },
  notion: {
    formats: [],
    transcript: true,
    audio: false,
    levels: false,
    picker: false,
    shortestQuery: 0,
    url: ({ id, address }) => `https://${address}/${id.replaceAll("-", "")}`,
  },
  zoho_crm: {
    formats: [],
    transcript: false,
    audio: false,
    levels: false,
    picker: false,
    shortestQuery: 2,
    url: ({ target, address }) => {
      const [kind = "", record] = target.id.split(":");
      return `https://${address}/crm/org1/tab/${CRM_TABS[kind] ?? kind}/${record}`;
    },
  },
  dropbox: {
    formats: ["docx", "md"],
    transcript: true,
    audio: true,
    levels: true,
    picker: false,
    shortestQuery: 0,
    url: ({ target, file_name, address }) => {
      const path = target.label.split("/").map(quoted).join("/").replace(/\/$/, "");
      return `https://${address}/home${path}?preview=${quoted(file_name ?? "")}`;
    },
  },
};

export const searchPlaces = (
  places: DestinationTarget[],
  query: string,
  { shortestQuery }: DestinationService,
) => {
  const wanted = query.trim().toLowerCase();
  if (wanted.length < shortestQuery) return [];
  return places.filter(({ label, detail }) => `${label} ${detail ?? ""}`.toLowerCase().includes(wanted));
};

/** The place that an account can send to, if it is still there. */
export const placeOf = (store: Store, binding: Binding, id: string): DestinationTarget | undefined => {
  const provider = binding.provider as Destination;
  const places = companyDataFor(store, binding).places[provider];
  return [...places, ...(DESTINATION_SERVICES[provider].levels ? [TOP] : [])].find(
    (place) => place.id === id,
  );
};

/** The folders right below one, which is named by its id or its path. */
export const childrenOf = (
  folders: DestinationTarget[],
  parent: string,
): { here: DestinationTarget; targets: DestinationTarget[] } | null => {
  const here =
    parent === "" || parent === "/"
      ? TOP
      : folders.find(({ id, label }) => id === parent || label === parent);
  if (!here) return null;
  const prefix = here === TOP ? "/" : `${here.label}/`;
  const isChild = ({ label }: DestinationTarget) =>
    label.startsWith(prefix) && !label.slice(prefix.length).includes("/");
  return { here, targets: folders.filter(isChild) };
};
