import type { ConnectorHistoryReceipt } from "@rurove/api-client/resources/connectors";
import { EXTERNAL_LINK_ATTRS } from "../../lib/paths";

/** The name that the other service has given, which leads there where its address is safe to open. */
export function ReceiptLink({ receipt }: { receipt: ConnectorHistoryReceipt }) {
  const { external_id: name, external_url: url } = receipt;
  if (!name) return null;
  const isSafe = url.startsWith("https://") && URL.canParse(url);
  return (
    <span className="num wrap-anywhere mt-0.5 block text-xs">
      {isSafe ? (
        <a href={url} {...EXTERNAL_LINK_ATTRS} className="text-link">
          {name}
        </a>
      ) : (
        name
      )}
    </span>
  );
}
