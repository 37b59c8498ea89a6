import type { ConnectorHistoryReceipt } from "@rurove/api-client/resources/connectors";
import { EXTERNAL_LINK_ATTRS } from "../../lib/paths";
import { safeHttpsUrl } from "../../lib/safe-https-url";

/** The name that the other service has given, which leads there where its address is safe to open. */
export function ReceiptLink({ receipt }: { receipt: ConnectorHistoryReceipt }) {
  const name = receipt.external_id;
  const url = safeHttpsUrl(receipt.external_url);
  if (!name) return null;
  return (
    <span className="num wrap-anywhere mt-0.5 block text-xs">
      {url ? (
        <a href={url} {...EXTERNAL_LINK_ATTRS} className="text-link">
          {name}
        </a>
      ) : (
        name
      )}
    </span>
  );
}
