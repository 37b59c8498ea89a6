import type { AccountProfile } from "@rurove/api-client/resources/auth";
import { OrganizationIcon, SettingsIcon } from "../../icons";
import type { AppLocale } from "../../lib/locales";

const CONSOLE = {
  key: "console",
  segment: "redado-admin",
  icon: SettingsIcon,
  label: "redadoConsole",
} as const;
const ORGANIZATION = {
  key: "administration",
  segment: "org-admin",
  icon: OrganizationIcon,
  label: "orgAdmin.title",
} as const;

/** The pages that the member's role opens, in the browser. Labels are keys of the settings texts. */
export function administrationLinks(profile: AccountProfile | null, locale: AppLocale) {
  const links = [profile?.is_redado_admin && CONSOLE, profile?.role === "admin" && ORGANIZATION];
  return links.filter((link) => !!link).map((link) => ({ ...link, href: `/${locale}/${link.segment}` }));
}
