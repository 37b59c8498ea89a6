import { hashExamplePassword } from "../rules/people/passwords";
import { addSuggestion, newSuggestions } from "../rules/people/suggestions";
import { openRules } from "../rules/sharing/sharing-rules";
import type { Service } from "../service";
import { fromNow, MINUTE } from "../store/clock";
import { exampleId, newId } from "../store/ids";
import type { Member, Usage, User } from "../store/records/people";

/** For the example accounts only; they hold nothing but the example data. */
export const EXAMPLE_PASSWORD = process.env.LOCAL_SERVICE_PASSWORD ?? "hikari-no-mado-28";

export const KOMOREBI = exampleId("organisation", 1);
export const LARKFIELD = exampleId("organisation", 2);
export const NANG_MAI = exampleId("organisation", 3);

interface ExampleAccount {
  email: string;
  display_name: string;
  /** What one signs in as this person for. */
  shows: string;
  user?: Partial<User>;
  members: ({ org_id: string; usage?: Partial<Usage> } & Partial<Omit<Member, "usage">>)[];
}

const EXAMPLE_ACCOUNTS: ExampleAccount[] = [
  {
    email: "misaki.sato@komorebi.example",
    display_name: "佐藤 美咲",
    shows: "the main account",
    members: [
      {
        org_id: KOMOREBI,
        can_create_folders: true,
        usage: { stt_used: 688, credit_used: 126, bot_used: 60 },
      },
    ],
  },
  {
    email: "yumi.tanaka@komorebi.example",
    display_name: "田中 由美",
    shows: "an administrator on her first day",
    members: [
      {
        org_id: KOMOREBI,
        role: "admin",
        can_create_folders: true,
        admin_welcome_due: true,
        app_tour_held: false,
      },
    ],
  },
  {
    email: "naoto.takahashi@komorebi.example",
    display_name: "高橋 直人",
    shows: "two organisations; minutes and credits nearly used up",
    members: [
      { org_id: KOMOREBI, usage: { stt_used: 1080, credit_used: 278 } },
      { org_id: LARKFIELD, usage: { stt_used: 35, credit_used: 12 } },
    ],
  },
  {
    email: "kenta.suzuki@komorebi.example",
    display_name: "鈴木 健太",
    shows: "is recording now; all services connected",
    members: [{ org_id: KOMOREBI, usage: { stt_used: 412, credit_used: 95 } }],
  },
  {
    email: "lan.nguyen@komorebi.example",
    display_name: "グエン・ティ・ラン",
    shows: "signs in with Google only; has paused a recording",
    user: { password: null, sign_in_providers: ["google"] },
    members: [{ org_id: KOMOREBI, minutes_language: "vi", audio_locked_by: "member_off" }],
  },
  {
    email: "daisuke.kobayashi@komorebi.example",
    display_name: "小林 大輔",
    shows: "holds no seat",
    members: [{ org_id: KOMOREBI, has_seat: false, usage: { stt_used: 0, credit_used: 0 } }],
  },
  {
    email: "makoto.ito@komorebi.example",
    display_name: "伊藤 誠",
    shows: "suspended in the organisation used last, active in another",
    user: { last_org_id: KOMOREBI },
    members: [{ org_id: KOMOREBI, state: "suspended" }, { org_id: LARKFIELD }],
  },
  {
    email: "sakura.watanabe@komorebi.example",
    display_name: "渡辺 さくら",
    shows: "removed from the only organisation",
    user: { last_org_id: KOMOREBI },
    members: [{ org_id: KOMOREBI, state: "removed" }],
  },
  {
    email: "sho.kato@komorebi.example",
    display_name: "加藤 翔",
    shows: "locked out for 14 minutes after wrong passwords",
    members: [{ org_id: KOMOREBI }],
  },
  {
    email: "operator@komorebi.example",
    display_name: "運用 担当",
    shows: "operates the service, member of no organisation",
    user: { is_redado_admin: true },
    members: [],
  },
  {
    email: "emma.clarke@larkfield.example",
    display_name: "Emma Clarke",
    shows: "an English organisation",
    members: [
      {
        org_id: LARKFIELD,
        role: "admin",
        can_create_folders: true,
        usage: { stt_used: 318, credit_used: 84, bot_used: 20 },
      },
    ],
  },
  {
    email: "tom.reed@larkfield.example",
    display_name: "Tom Reed",
    shows: "no credits left",
    members: [{ org_id: LARKFIELD, usage: { stt_used: 505, credit_used: 300 } }],
  },
  {
    email: "thao.le@nangmai.example",
    display_name: "Lê Thu Thảo",
    shows: "a Vietnamese organisation",
    members: [
      {
        org_id: NANG_MAI,
        role: "admin",
        can_create_folders: true,
        usage: { stt_used: 292, credit_used: 71, bot_used: 15 },
      },
    ],
  },
  {
    email: "minh.tran@nangmai.example",
    display_name: "Trần Quang Minh",
    shows: "her colleague",
    members: [{ org_id: NANG_MAI }],
  },
];

/** For starters to print. */
export const signInHint = (): string =>
  [
    `Sign in with the password ${EXAMPLE_PASSWORD} as`,
    ...EXAMPLE_ACCOUNTS.map(
      ({ email, display_name, shows }) => `  ${email.padEnd(34)} ${display_name}: ${shows}`,
    ),
  ].join("\n");

/** By the part of the address before the @, for the other example data. */
export const exampleUserId = (name: string): string =>
  exampleId("user", EXAMPLE_ACCOUNTS.findIndex(({ email }) => email.startsWith(`${name}@`)) + 1);

/** Members are people in one organisation. */
export const exampleMemberId = (org_id: string, name: string): string => `${org_id}.${exampleUserId(name)}`;

/** Has left the company; her meetings stay. */
export const FORMER_COLLEAGUE = exampleId("user", EXAMPLE_ACCOUNTS.length + 1);

export function seedAccounts({ store }: Service): void {
  store.organisations.put({
    id: KOMOREBI,
    name: "株式会社こもれび製作所",
    locale: "ja",
    time_zone: "Asia/Tokyo",
    default_template: { preset: "standard" },
    sharing: openRules(),
  });
  store.organisations.put({
    id: LARKFIELD,
    name: "Larkfield Studio",
    locale: "en",
    time_zone: "Europe/London",
    default_template: { preset: "standard" },
    sharing: openRules(),
  });
  store.organisations.put({
    id: NANG_MAI,
    name: "Công ty Nắng Mai",
    locale: "vi",
    time_zone: "Asia/Ho_Chi_Minh",
    default_template: { preset: "standard" },
    sharing: openRules(),
  });

  const password = hashExamplePassword(EXAMPLE_PASSWORD);
  EXAMPLE_ACCOUNTS.forEach(({ email, display_name, user, members }, index) => {
    const user_id = exampleId("user", index + 1);
    store.users.put({
      id: user_id,
      email,
      display_name,
      password,
      sign_in_providers: [],
      is_redado_admin: false,
      last_org_id: null,
      wrong_passwords: 0,
      locked_until: email.startsWith("sho.kato@") ? fromNow(14 * MINUTE) : null,
      ...user,
    });
    for (const member of members) store.members.put(newMember({ user_id, ...member }));
  });

  const misaki = store.members.get(exampleMemberId(KOMOREBI, "misaki.sato"));
  for (const question of QUESTIONS) {
    if (misaki) addSuggestion(misaki.suggestions, { id: newId(), ...question }, "review");
  }

  store.users.put({
    id: FORMER_COLLEAGUE,
    email: "megumi.matsumoto@komorebi.example",
    display_name: "松本 恵",
    password: null,
    sign_in_providers: [],
    is_redado_admin: false,
    last_org_id: null,
    wrong_passwords: 0,
    locked_until: null,
  });
}

/** Questions to the assistant that the main account has kept. */
const QUESTIONS = [
  { label: "次の会議までの宿題", question: "次の会議までにやることを、担当と期限つきで一覧にしてください。" },
  { label: "お客様向けの要約", question: "お客様にそのまま送れる、丁寧な要約を書いてください。" },
];

const newMember = ({
  user_id,
  org_id,
  usage,
  ...rest
}: { user_id: string } & ExampleAccount["members"][number]): Member => ({
  id: `${org_id}.${user_id}`,
  user_id,
  org_id,
  role: "member",
  state: "active",
  has_seat: true,
  can_create_folders: false,
  minutes_language: null,
  admin_welcome_due: false,
  app_tour_held: true,
  usage: {
    stt_used: 240,
    stt_quota: 1200,
    credit_used: 60,
    credit_quota: 300,
    bot_used: 0,
    bot_quota: 120,
    ...usage,
  },
  grace_ends_at: null,
  saves_audio: true,
  audio_locked_by: null,
  suggestions: newSuggestions(),
  favourite_templates: [],
  default_template: null,
  last_template: {},
  ...rest,
});
