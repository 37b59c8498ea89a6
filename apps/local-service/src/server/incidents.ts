import { z } from "zod";
import { INCIDENTS, type Incident, type Resource, type Service } from "../service";
import { readBody } from "./read-body";
import { paused } from "./refusal";

/** An incident stops new acts only; what runs already goes on. */
export function refuseWhilePaused({ incidents }: Service, feature: Incident): void {
  if (incidents.has(feature)) throw paused();
}

export const createIncidents = ({ incidents }: Service): Resource => ({
  start: () => incidents.clear(),
  levers(control) {
    control.post("/incident", async (c) => {
      const { features } = await readBody(c, z.object({ features: z.array(z.enum(INCIDENTS)) }));
      incidents.clear();
      for (const feature of features) incidents.add(feature);
      return c.json({});
    });
  },
});
