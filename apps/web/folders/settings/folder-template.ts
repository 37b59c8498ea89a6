import {
  type MinutesTemplate,
  type MinutesTemplateCatalog,
  TEMPLATE_PRESETS,
  type TemplatePreset,
} from "@rurove/api-client/resources/templates";

/** The organisation's own choice holds in this folder, too. */
const INHERIT = "inherit";

export interface NamedTemplate {
  name: string;
  content: string;
}

export interface TemplateOption extends NamedTemplate {
  value: string;
  group: "org" | "rurove" | null;
}

interface FolderTemplate {
  /** What minutes of this folder are made with, unless a member prefers another */
  shown: NamedTemplate;
  isOwn: boolean;
  value: string;
  options: TemplateOption[];
}

interface Names {
  preset: (preset: TemplatePreset) => string;
  inherit: (name: string) => string;
}

/** The folder's default template among those that can be chosen. One that has been deleted since is passed over. */
export function readFolderTemplate(
  { defaults, presets, org_templates = [] }: MinutesTemplateCatalog,
  names: Names,
): FolderTemplate {
  const preset = (key: TemplatePreset): TemplateOption => ({
    value: key,
    name: names.preset(key),
    content: presets.find((one) => one.key === key)?.content ?? "",
    group: org_templates.length > 0 ? "rurove" : null,
  });
  const stored = ({ id, name, content }: MinutesTemplate): TemplateOption => ({
    value: `template:${id}`,
    name,
    content,
    group: "org",
  });
  const byId = (id: string | null | undefined) => {
    const template = org_templates.find((one) => one.id === id);
    return template && stored(template);
  };
  const ofOrg = byId(defaults.org_template_id) ?? preset(defaults.org);
  const own = byId(defaults.folder_template_id) ?? (defaults.folder ? preset(defaults.folder) : null);
  return {
    shown: own ?? ofOrg,
    isOwn: own !== null,
    value: own?.value ?? INHERIT,
    options: [
      { value: INHERIT, name: names.inherit(ofOrg.name), content: ofOrg.content, group: null },
      ...org_templates.map(stored),
      // The service may know more than this application.
      ...presets.filter(({ key }) => TEMPLATE_PRESETS.includes(key)).map(({ key }) => preset(key)),
    ],
  };
}

/** How the service is told of a choice. */
export function templateChoiceOf(value: string): TemplatePreset | { template_id: string } | null {
  const [, id] = /^template:(.+)$/.exec(value) ?? [];
  if (id) return { template_id: id };
  return value === INHERIT ? null : (value as TemplatePreset);
}
