import { setTimeout as sleep } from "node:timers/promises";
import type {
  DestinationTarget,
  executeMinutesDestination,
  getMinutesDestination,
  listDestinationChildren,
  searchDestinationTargets,
} from "@rurove/api-client/resources/minutes-destinations";
import { DESTINATIONS } from "@rurove/desktop-contract/connectors";
import { z } from "zod";
import { connectedBinding } from "../../outside/bindings";
import { companyDataFor } from "../../outside/company-data/company-data-for";
import {
  childrenOf,
  DESTINATION_SERVICES,
  type DestinationService,
  searchPlaces,
} from "../../outside/destinations";
import { newDelivery } from "../../outside/new-delivery";
import { isOnItsWay, sendOff } from "../../outside/send-off";
import { fileContent, minutesWords } from "../../outside/sent-content";
import { canBeSent, minutesVersion } from "../../rules/minutes-versions";
import { visibleMeeting } from "../../rules/rights";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, found, invalid } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { now } from "../../store/clock";
import type { Binding } from "../../store/records/connectors";
import type { Delivery, FileContent, FileFormat } from "../../store/records/deliveries";
import type { Meeting } from "../../store/records/meetings";
import type { Minutes } from "../../store/records/minutes";
import type { Member } from "../../store/records/people";
import { AUDIO_BYTES_PER_MS, type AudioRecording } from "../../store/records/recordings";

/** Outside services take their time. */
const ANSWER_MS = 150;

const sendSchema = z.object({
  version: z.number().int(),
  binding_id: z.string(),
  target_id: z.string().min(1),
  target_label: z.string(),
  request_key: z.string().min(1),
  fmt: z.enum(["docx", "md", "gdoc"]).optional(),
  with_minutes: z.boolean().default(true),
  with_transcript: z.boolean().default(false),
  with_audio: z.boolean().default(false),
});
type SendRequest = Omit<z.infer<typeof sendSchema>, "request_key">;

const MINUTES_FILE = { ja: "議事録", en: "Minutes", vi: "Minutes" };
const TRANSCRIPT_FILE = { ja: "文字起こし", en: "Transcript", vi: "Transcript" };

type FileDelivery = Delivery & { content: FileContent };

/** Of one send, the file that was added last comes first. */
const newestFirst = <Row extends Delivery>(deliveries: Row[]): Row[] =>
  [...deliveries].reverse().sort((a, b) => b.created_at.localeCompare(a.created_at));

/** Approved minutes, transcripts and recordings as files, pages, notes and posts at outside services. */
export function createMinutesDestinations(service: Service): Resource {
  const { store } = service;

  const destination = (
    member: Member,
    id: string,
  ): { binding: Binding; outside: DestinationService; places: DestinationTarget[] } => {
    const binding = connectedBinding(store, member, id);
    const provider = found(DESTINATIONS.find((candidate) => candidate === binding.provider));
    return {
      binding,
      outside: DESTINATION_SERVICES[provider],
      places: companyDataFor(store, binding).places[provider],
    };
  };

  const recordings = ({ id }: Meeting) =>
    store.recordings.where(({ session_id, state }) => session_id === id && state === "ready");

  const recordingView = ({ parts }: AudioRecording) => {
    const stored_bytes = parts.reduce((sum, { bytes }) => sum + bytes, 0);
    return { stored_bytes, duration_ms: Math.round(stored_bytes / AUDIO_BYTES_PER_MS) };
  };

  const sentFrom = (meeting: Meeting, binding: Binding): FileDelivery[] =>
    newestFirst(
      store.deliveries
        .where(({ session_id, binding_id }) => session_id === meeting.id && binding_id === binding.id)
        .filter((delivery): delivery is FileDelivery => delivery.content.kind !== "issue"),
    );

  const view = (
    meeting: Meeting,
    minutes: Minutes,
    { binding, outside, places }: ReturnType<typeof destination>,
  ) => {
    const [last] = newestFirst(store.deliveries.where(({ binding_id }) => binding_id === binding.id));
    return {
      options: {
        formats: outside.formats,
        supports_transcript: outside.transcript,
        supports_audio: outside.audio,
        picker: outside.picker,
      },
      recordings: recordings(meeting).map(recordingView),
      has_transcript: minutes.transcript.segments.some(({ cut }) => !cut),
      transcript_cut: minutes.transcript.segments.some(({ cut }) => cut),
      last_target: last
        ? (places.find(({ id }) => id === last.target_id) ?? {
            id: last.target_id,
            label: last.target_label,
          })
        : null,
      previous: sentFrom(meeting, binding)
        .filter(({ minutes_version }) => minutes_version === minutes.version)
        .map(({ id, target_id, content, state, can_retry, created_at, receipts, external_url, reason }) => ({
          id,
          target_id,
          kind: content.kind,
          state,
          can_retry,
          at: receipts.at(-1)?.at ?? created_at,
          ...(content.file_name && { file_name: content.file_name }),
          ...(external_url && { external_url }),
          ...(reason && { reason }),
        })),
      preview_text: minutesWords(minutes),
    };
  };

  /** One entry for each file, page, note or post. */
  const contentsOf = (
    meeting: Meeting,
    minutes: Minutes,
    request: SendRequest,
    outside: DestinationService,
  ) => {
    const locale = store.organisations.get(meeting.org_id)?.locale ?? "en";
    const asFile = outside.formats.length > 0;
    const format: FileFormat | null = asFile ? (request.fmt ?? null) : null;
    const named = (stem: string, ending: string) =>
      asFile ? `${stem}_${minutes.title.replace(/[\\/:*?"<>|]/g, "_")}_v${minutes.version}${ending}` : null;

    const contents: FileContent[] = [];
    if (request.with_minutes) {
      if (asFile && !(format && outside.formats.includes(format)))
        throw invalid({ type: "format", loc: ["fmt"] });
      const ending = format === "gdoc" ? "" : `.${format}`;
      const file_name = named(MINUTES_FILE[locale], ending);
      const content = fileContent(minutes, { kind: "minutes", file_name, format });
      const text = content.text && (outside.plain?.(content.text) ?? content.text);
      contents.push({ ...content, text });
    }
    if (request.with_transcript) {
      if (!outside.transcript) throw invalid({ type: "unsupported", loc: ["with_transcript"] });
      contents.push(
        fileContent(minutes, { kind: "transcript", file_name: named(TRANSCRIPT_FILE[locale], ".txt") }),
      );
    }
    if (request.with_audio) {
      if (!outside.audio) throw invalid({ type: "unsupported", loc: ["with_audio"] });
      recordings(meeting).forEach(({ id }, index) => {
        contents.push(
          fileContent(minutes, {
            kind: "audio",
            file_name: named(`recording-${index + 1}`, ".ogg"),
            recording_id: id,
          }),
        );
      });
    }
    if (contents.length === 0) throw invalid({ type: "nothing_to_send" });
    return contents;
  };

  const send = (member: Member, meeting: Meeting, request: SendRequest) => {
    const { binding, outside } = destination(member, request.binding_id);
    const minutes = minutesVersion(store, meeting, request.version);
    const isBusy = sentFrom(meeting, binding).some(
      (delivery) =>
        delivery.minutes_version === minutes.version &&
        delivery.target_id === request.target_id &&
        (isOnItsWay(delivery) || delivery.state === "unknown"),
    );
    if (!canBeSent(store, minutes) || isBusy) throw conflict();

    const { target_id, target_label } = request;
    const created_at = now();
    const sent = contentsOf(meeting, minutes, request, outside).map((content) =>
      sendOff(service, newDelivery(minutes, binding, { content, target_id, target_label, created_at })),
    );
    const idsOf = (kind: FileContent["kind"]) =>
      sent.filter(({ content }) => content.kind === kind).map(({ id }) => id);
    return {
      outbox_id: idsOf("minutes")[0] ?? null,
      transcript_outbox_id: idsOf("transcript")[0] ?? null,
      audio_outbox_ids: idsOf("audio"),
    };
  };

  return {
    routes(api) {
      const base = "/minutes/:id/minutes-destinations";

      api.post(`${base}/execute`, async (c) => {
        const { member } = c.var;
        const meeting = visibleMeeting(store, member, c.req.param("id"));
        refuseWhilePaused(service, "connectors");
        const { request_key, ...request } = await readBody(c, sendSchema);
        const scope = `files.${member.id}.${meeting.id}`;
        const answer = await service.answerOnce({ scope, key: request_key, body: request }, () =>
          send(member, meeting, request),
        );
        return c.json<AnswerTo<typeof executeMinutesDestination>>(answer);
      });

      api.post(`${base}/results/:delivery/retry`, (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        refuseWhilePaused(service, "connectors");
        const delivery = found(store.deliveries.get(c.req.param("delivery")));
        if (delivery.session_id !== meeting.id || delivery.member_id !== c.var.member.id) throw found(null);
        connectedBinding(store, c.var.member, delivery.binding_id);
        if (!delivery.can_retry) throw conflict();
        sendOff(service, delivery);
        return c.json({});
      });

      api.get(`${base}/:binding`, (c) => {
        const { version } = readQuery(c, z.object({ version: z.coerce.number().int() }));
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        const account = destination(c.var.member, c.req.param("binding"));
        return c.json<AnswerTo<typeof getMinutesDestination>>(
          view(meeting, minutesVersion(store, meeting, version), account),
        );
      });

      api.get(`${base}/:binding/targets`, async (c) => {
        visibleMeeting(store, c.var.member, c.req.param("id"));
        const { outside, places } = destination(c.var.member, c.req.param("binding"));
        const { q, parent } = readQuery(
          c,
          z.object({ q: z.string().default(""), parent: z.string().optional() }),
        );
        await sleep(ANSWER_MS);
        if (parent === undefined)
          return c.json<AnswerTo<typeof searchDestinationTargets>>({
            targets: searchPlaces(places, q, outside),
          });
        return c.json<AnswerTo<typeof listDestinationChildren>>(
          found(outside.levels ? childrenOf(places, parent) : null),
        );
      });

      // Serves a picker inside a web page, which the desktop application has none of.
      api.get(`${base}/:binding/picker-token`, () => {
        throw conflict();
      });
    },
  };
}
