import { wordDocument } from "../../documents/word-document";
import { found, notFound } from "../../server/refusal";
import { sendFile } from "../../server/send-file";
import type { Resource, Service } from "../../service";
import type { Delivery } from "../../store/records/deliveries";

/** Shows what the outside services have received, to be compared with what was approved. */
export function createArrivals({ store }: Service): Resource {
  /** An uncertain one got there and its answer got lost: sent again, it would be there twice. */
  const arrivedAt = ({ receipts }: Delivery): string | undefined =>
    receipts.find(({ result }) => result === "sent" || result === "unknown")?.at;

  const arrived = (id: string): Delivery => {
    const delivery = found(store.deliveries.get(id));
    return found(arrivedAt(delivery) ? delivery : null);
  };

  const view = (delivery: Delivery) => ({
    id: delivery.id,
    session_id: delivery.session_id,
    binding_id: delivery.binding_id,
    provider: delivery.provider,
    arrived_at: arrivedAt(delivery),
    target_id: delivery.target_id,
    external_id: delivery.external_id,
    external_url: delivery.external_url,
    ...delivery.content,
  });

  return {
    levers(control) {
      control.get("/outside", (c) =>
        c.json(store.deliveries.where((delivery) => arrivedAt(delivery) !== undefined).map(view)),
      );
      control.get("/outside/:id", (c) => c.json(view(arrived(c.req.param("id")))));

      control.get("/outside/:id/file", async (c) => {
        const { content } = arrived(c.req.param("id"));
        if (content.kind === "issue") throw notFound();
        const text = found(content.text);
        return content.format === "docx"
          ? sendFile(c, "minutes", "docx", await wordDocument(content.title, text))
          : c.text(text);
      });
    },
  };
}
