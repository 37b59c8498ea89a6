import type { Translated } from "../../catalog";
import type * as ja from "../../ja/connectors/personal";

export const personal = {
  help: "Connections and credentials belong to you. Destinations are available when you execute approved items in any Folder you can access.",
  addAccount: "Connect",
  reconnect: "Reconnect",
  disconnect: "Disconnect",
  disconnectHelp:
    "Disconnect this account and disable its destinations? Existing issues and delivery history are kept. Reconnecting the same account brings back the item types you chose.",
  accountLimit:
    "An account is already connected for this service. To use another account, disconnect the current one first.",
  noCrmOrganization:
    "This Zoho account is not part of any Zoho CRM organization, so no CRM permission was granted. Set up Zoho CRM or join an organization, then connect again.",
  backlogAddress: "Backlog URL",
  notDisconnected: "“{name}” could not be disconnected.",
  failed: "Could not update the connection. Check the address, credential and account access, then retry.",
  chooseDestination: "Choose destination",
  disabled: "Destination disabled",
  userDisabled: "External connectors are not available. You can still disconnect existing accounts.",
  consentBacklog: "Authorize in Backlog",
  consentJira: "Authorize in Jira",
  consentSlack: "Authorize in Slack",
  consentDrive: "Authorize in Google Drive",
  consentWaiting: "Continue the {provider} approval in your browser. This screen updates when it finishes.",
  consentReopen: "Open the browser again",
  consentConnected: "Connection authorised. Choose which items this account creates.",
  consentAddressFirst: "Enter the address first.",
  consentErrorTitle: "The connection could not be completed",
  consentCancelled: "The approval was cancelled. Please try again.",
  consentExpired: "The attempt expired. Please start again.",
  consentMismatch:
    "The approval does not cover the address you entered. Check the address and what you approved.",
  consentGeneric: "Please try again shortly, and contact your administrator if it keeps happening.",
  consentCode: "Error code: {code}",
  providerHelp:
    "{kind, select, google_drive {Save approved minutes to a Google Drive folder} notion {Save approved minutes to a Notion database or page} zoho_crm {Save approved minutes as a note on a Zoho CRM record} dropbox {Save approved minutes to a Dropbox folder} slack {Post approved minutes to a channel} jira {Create work items from approved items} other {Create issues from approved items}}",
  oneAccountRule:
    "Each service can have one connected account. To switch accounts, disconnect and connect again.",
  causeExpired:
    "{kind, select, google_drive {The sign-in has expired. Reconnect to save minutes again.} notion {The sign-in has expired. Reconnect to save minutes again.} zoho_crm {The sign-in has expired. Reconnect to save minutes again.} dropbox {The sign-in has expired. Reconnect to save minutes again.} slack {The sign-in has expired. Reconnect to post minutes again.} jira {The sign-in has expired. Reconnect to create work items again.} other {The sign-in has expired. Reconnect to create issues again.}}",
  causeNotConnected:
    "{kind, select, google_drive {The connection could not be confirmed. Reconnect to save minutes again.} notion {The connection could not be confirmed. Reconnect to save minutes again.} zoho_crm {The connection could not be confirmed. Reconnect to save minutes again.} dropbox {The connection could not be confirmed. Reconnect to save minutes again.} slack {The connection could not be confirmed. Reconnect to post minutes again.} jira {The connection could not be confirmed. Reconnect to create work items again.} other {The connection could not be confirmed. Reconnect to create issues again.}}",
  consentUnavailable: "{provider} cannot be connected in this environment yet.",
  jiraChooseSite: "This Jira account is used on several sites. Choose the site to connect.",
  backlogDialog: {
    title: "Connect Backlog",
    reconnectTitle: "Reconnect Backlog",
    close: "Cancel",
    step1: "Open Backlog in your browser.",
    step2: "Copy the URL from the address bar. Any page will do.",
    copyHere: "Copy this",
    step3: "Paste it below and press “Authorise in Backlog”.",
    placeholder: "e.g. https://example.backlog.com/dashboard",
    detected: "Connects to: {space}",
    notBacklog:
      "This does not look like a Backlog URL. Enter one that contains “backlog.com” or “backlog.jp”.",
    dismiss: "Close",
  },
} as const satisfies Translated<typeof ja.personal>;
