import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";
import type { CompanyData } from "./company-data";
import { named, numbered } from "./options";

export const ENGLISH_COMPANY: CompanyData = {
  slackTeam: "larkfield",
  sites: {
    backlog: [`larkfield.${CONNECTOR_HOSTS.backlog[0]}`],
    jira: [`larkfield.${CONNECTOR_HOSTS.jira[0]}`, `larkfield-clients.${CONNECTOR_HOSTS.jira[0]}`],
    slack: [],
    google_drive: [],
    notion: [],
    zoho_crm: [],
    dropbox: [],
  },
  places: {
    slack: [
      { id: "C0GENERAL1", label: "general", private: false },
      { id: "C0RELAUNCH2", label: "website-relaunch", private: false },
      { id: "C0CLIENTS3", label: "client-calls", private: true },
    ],
    google_drive: [
      { id: "1meeting-files", label: "Meeting files" },
      { id: "1minutes", label: "Minutes" },
      { id: "1unnamed", label: "" },
    ],
    notion: [
      { id: "page:handbook", label: "Studio handbook", parent_id: null },
      { id: "page:clients", label: "Clients", parent_id: "page:handbook" },
      { id: "data_source:notes", label: "Meeting notes", parent_id: "page:clients" },
      { id: "page:unnamed", label: "", parent_id: null },
    ],
    zoho_crm: [
      { id: "Contacts:5101", label: "Grace Hill", detail: "Hill & Daughters" },
      { id: "Leads:6101", label: "Bakery website" },
      { id: "Deals:7101", label: "Yearly print contract" },
    ],
    dropbox: [
      { id: "dbx-notes", label: "/Minutes" },
      { id: "dbx-notes-relaunch", label: "/Minutes/Relaunch" },
      { id: "dbx-clients", label: "/Clients" },
    ],
  },
  projects: [
    { value: "WEB", label: "Website relaunch" },
    { value: "OPS", label: "Studio operations" },
  ],
  choices: {
    backlog: {
      issue_types: numbered(41, "Task", "Bug", "Request"),
      priorities: numbered(2, "High", "Normal", "Low"),
      milestones: numbered(51, "Before launch", "After launch"),
      categories: numbered(61, "Pages", "Server", "Copy"),
    },
    jira: {
      issue_types: named("Task", "Story"),
      priorities: named("High", "Medium", "Low"),
      labels: named("launch", "migration"),
      components: named("Web", "Mail"),
    },
  },
  issues: [
    { value: "WEB-1", label: "Go live" },
    { value: "WEB-8", label: "Contact form" },
    { value: "WEB-14", label: "Homepage photos" },
    { value: "OPS-1", label: "Move to the new office" },
  ],
};
