import type { Translated } from "../../catalog";
import type * as ja from "../../ja/connectors/execution";

export const execution = {
  title: "Integration list",
  close: "Close",
  closeHelp: "What was accepted keeps running after you close this.",
  loading: "Loading destinations…",
  loadFailed: "Could not load the destinations. Please reload.",
  reload: "Reload",
  oldVersion:
    "This is an earlier approved version. You can read the results here. To create anything new, open the latest minutes.",
  openLatest: "Open the latest minutes",
  noApprovedItems: "This approved version has no items.",
  openConnectorSettings: "Open connector settings",
  openFields: "Set up details",
  closeFields: "Hide details",
  stickyMixed:
    "Items of this type on the same account are going to different destinations. They are created as chosen, and the default for next time is left unchanged.",
  targetProject: "Destination project",
  issueType: "{kind, select, jira {Work type} other {Issue type}}",
  priority: "Priority",
  milestone: "Milestone",
  category: "Category",
  labels: "Labels",
  components: "Components",
  parentIssue: "{kind, select, jira {Parent work item} other {Parent issue}}",
  assignee: "Assignee",
  select: "Please choose",
  currentChoice: "Current setting (please check the options)",
  requiredField: "Please choose a value here.",
  missingFields: "Some items still need a destination. Fill the boxes that opened, then press Create again.",
  missingNamed: "Please choose: {fields}",
  loadingOptions: "Loading the options…",
  optionsFailed: "Could not load the options. Check the connection settings and try again.",
  chooseProjectFirst: "Choose a destination project first.",
  errors: {
    invalid_data: "Check the destination for this item",
    reconnect_required: "This account has to be reconnected",
    provider_error: "The destination did not answer",
  },
  errorHints: {
    invalid_data:
      "Nothing was created. Open “Set up details”, correct the destination, then press Create again.",
    reconnect_required:
      "Nothing was created. This item is left alone until you reconnect the account in connector settings.",
    provider_error: "Nothing was created. Pressing Create again runs this item once more.",
  },
  reasons: {
    access_changed:
      "The connection settings or permissions changed. Check them in connector settings, then retry.",
    target_gone:
      "The project could not be found, or you can’t create {kind, select, jira {work items} other {issues}} in it. Please check the project.",
  },
  errorCode: "Error code: {code}",
  errorAccount: "Account: {account}",
  systemDetail: "Show the system record",
  receiptFailed:
    "Nothing was created at the destination. To run it again, open “Connector history” in the folder.",
  previousFailed: "The last attempt failed",
  previousFailedHint: "Nothing was created. Pressing Create again runs this item once more.",
  previousFailedHeld: "The last attempt failed.",
  uncertainTitle: "Check this at the destination",
  uncertainBody:
    "{kind, select, jira {A work item may already exist there. We cannot tell whether it was created. To avoid a duplicate, this item is not run again. Please open the destination and check.} other {An issue may already exist there. We cannot tell whether it was created. To avoid a duplicate, this item is not run again. Please open the destination and check.}}",
  nothingPending: "Nothing left to create",
  runHelp:
    "{kind, select, jira {Items that already have a work item are left alone. Items that failed before are tried again.} other {Items that already have an issue are left alone. Items that failed before are tried again.}}",
  heldBack:
    "{count, plural, one {# item with an unconfirmed result is} other {# items with an unconfirmed result are}} not run again, to avoid a duplicate.",
  create: "Create {count, plural, one {# item} other {# items}}",
  showMissing: "Show what’s missing",
  nothingReady: "Settings are missing, so nothing can be created yet",
  lacking:
    "{count, plural, one {# item is missing settings and won’t be created yet.} other {# items are missing settings and won’t be created yet.}}",
  willLink:
    "{kind, select, jira {Links {count, plural, one {# item to an existing work item} other {# items to existing work items}}} other {Links {count, plural, one {# item to an existing issue} other {# items to existing issues}}}}",
  link: "Link {count, plural, one {# item} other {# items}}",
  selectAll: "Select all: {type}",
  selectedCount: "{selected} of {total} selected",
  pickRow: "Create in {provider}: {title}",
  spokenLead: "Minutes say: ",
  spokenAssignee: "assignee {value}",
  spokenDue: "due {value}",
  spokenSeparator: " / ",
  creating: "Accepting…",
  checkAcceptance: "Check whether it was accepted",
  accepted: "The request was accepted. Each item shows its own result.",
  acceptanceUnknown:
    "We could not confirm the request. Use “Check whether it was accepted” to ask about the same request.",
  executeRejected: "The contents changed. Reload and review before creating.",
  validateFailed:
    "Could not check the contents. Verify the connection and that these are the latest minutes.",
  nothingSent: "Nothing was sent this time. Each item says why.",
  notCreated:
    "{count, plural, one {# item} other {# items}} could not be created. Press Create to run them again.",
  resultLead: "Request results",
  resultNote: "Each number counts something different. They are not parts of one total.",
  resultCreated: "Items submitted",
  resultBlocked: "Items to check",
  resultSkipped:
    "{kind, select, jira {Items that already have a work item} other {Items that already have an issue}}",
  resultLinked:
    "{kind, select, jira {Items linked to an existing work item} other {Items linked to an existing issue}}",
  resultUnit: "{count}",
  due: "Due date",
  noOptions: "Nothing to choose from.",
  noSource: "AI items without supporting evidence cannot be sent to an external service.",
  reconnect: "Reconnect",
  reconcileHelp:
    "{kind, select, jira {This meeting already produced work items here. Compare them and choose an existing work item or a new item.} other {This meeting already produced issues here. Compare them and choose an existing issue or a new item.}}",
  reconcile: "{kind, select, jira {Compare with earlier work items} other {Compare with earlier issues}}",
  existing: "{kind, select, jira {Link to an existing work item} other {Link to an existing issue}}",
  newItem: "Create as a new item",
  existingIssue: "{kind, select, jira {Work item to link} other {Issue to link}}",
  existingHelp:
    "{kind, select, jira {Saves a link to the existing work item. Nothing is created or updated at the destination.} other {Saves a link to the existing issue. Nothing is created or updated at the destination.}}",
  history: "Integration history for this meeting",
  unknownHelp:
    "{kind, select, jira {A work item may have been created. Re-running is stopped to avoid a duplicate. Please check at the destination.} other {An issue may have been created. Re-running is stopped to avoid a duplicate. Please check at the destination.}}",
  resultSummary: "{count} of {total} created",
  states: {
    pending: "Accepted",
    sending: "Running",
    sent: "Created",
    failed: "Failed",
    unknown: "Result unconfirmed",
    skipped: "Not applicable",
  },
  accountReconnect:
    "{kind, select, jira {{account} is no longer connected. No work items can be created here until you reconnect it.} other {{account} is no longer connected. No issues can be created here until you reconnect it.}}",
  connectorsDisabled:
    "External-service integration is switched off. You can review past results, but nothing new will run.",
  optionalFields: "Optional fields",
  loadingIssues: "{kind, select, jira {Searching work items…} other {Searching issues…}}",
  issuesFailed:
    "{kind, select, jira {Work item search is unavailable. A correctly typed key still works.} other {Issue search is unavailable. A correctly typed key still works.}}",
  createIn: "{kind, select, jira {Create work items in {provider}} other {Create issues in {provider}}}",
  pendingInProject:
    "{kind, select, jira {Creates {count, plural, one {# work item} other {# work items}} in {project}} other {Creates {count, plural, one {# issue} other {# issues}} in {project}}}",
  projectRemembered: "The project you used last time",
  issueTypeFor: "{kind, select, jira {Work type: {title}} other {Issue type: {title}}}",
  createdElsewhere: "Created in {provider}",
  createdElsewhereKey: "{provider} {key}",
  stateElsewhere: "{provider}: {state}",
  sentBy: "Sent by {name}",
  exportCsv: "Export CSV",
  exportCsvDone: "Exported {count, plural, one {# item} other {# items}} to CSV.",
  exportCsvFailed: "The CSV could not be exported. Please try again.",
  csvNoParent:
    "The parent issue is not written to the CSV (Backlog does not allow it). Create still uses it.",
} as const satisfies Translated<typeof ja.execution>;

export const state = {
  pending: "Accepted",
  sending: "Executing",
  sent: "Created",
  failed: "Failed",
  unknown: "Outcome unknown",
  skipped: "Excluded",
} as const satisfies Translated<typeof ja.state>;

export const itemTypes = {
  separator: ", ",
} as const satisfies Translated<typeof ja.itemTypes>;
