import { z } from "zod";
import desktop from "../../../desktop/package.json" with { type: "json" };
import { readBody } from "../server/read-body";
import { notFound } from "../server/refusal";
import type { Resource, Service } from "../service";
import { now } from "../store/clock";

const CHANNELS = ["stable", "beta"];

/** Which version of the application is the newest: the one in this repository, until a lever names a later one. */
export function createUpdateFeed(service: Service): Resource {
  let version = desktop.version;
  let published = now();

  return {
    start() {
      version = desktop.version;
    },

    routes(api) {
      const base = "/desktop-updates/:channel/:platform/:arch";

      api.get(`${base}/latest.json`, (c) => {
        if (!CHANNELS.includes(c.req.param("channel"))) throw notFound();
        return c.json({ version });
      });

      api.get(`${base}/:version/RELEASES.json`, (c) => {
        const { channel, platform, arch } = c.req.param();
        if (!CHANNELS.includes(channel) || c.req.param("version") !== version) throw notFound();
        const folder = `${service.origin}/api/v1/desktop-updates/${channel}/${platform}/${arch}/${version}`;
        const url = `${folder}/RUROVE-${platform}-${arch}-${version}.zip`;
        return c.json({
          currentRelease: version,
          releases: [{ version, updateTo: { version, name: `RUROVE ${version}`, pub_date: published, url } }],
        });
      });
    },

    levers(control) {
      control.post("/update", async (c) => {
        version = (await readBody(c, z.object({ version: z.string().regex(/^\d+\.\d+\.\d+$/) }))).version;
        published = now();
        return c.json({});
      });
    },
  };
}
