import type { Destination } from "@rurove/desktop-contract/connectors";
import type { ComponentType } from "react";
import { DropboxDestinationModal } from "../destinations/dropbox/dropbox-destination-modal";
import { GoogleDriveDestinationModal } from "../destinations/google-drive/google-drive-destination-modal";
import { NotionDestinationModal } from "../destinations/notion/notion-destination-modal";
import { ZohoCrmDestinationModal } from "../destinations/zoho-crm/zoho-crm-destination-modal";
import type { DestinationModalProps } from "../send-modal-props";
import { SlackPostModal } from "../slack/slack-post-modal";

/** Where whole minutes go: the dialog of each place, and what the menu says about it. */
export const DESTINATION_MODALS = {
  slack: { Modal: SlackPostModal, tip: "slackTip" },
  google_drive: { Modal: GoogleDriveDestinationModal, tip: "driveTip" },
  notion: { Modal: NotionDestinationModal, tip: "notionTip" },
  zoho_crm: { Modal: ZohoCrmDestinationModal, tip: "zohoTip" },
  dropbox: { Modal: DropboxDestinationModal, tip: "dropboxTip" },
} as const satisfies Record<Destination, { Modal: ComponentType<DestinationModalProps>; tip: string }>;
