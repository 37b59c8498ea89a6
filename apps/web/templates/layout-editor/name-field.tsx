import { TEMPLATE_LAYOUT_LIMITS } from "@rurove/api-client/resources/templates";
import type { ComponentProps } from "react";
import { TextInput } from "../../ui";
import { replacesName } from "../editor-parts/replaces-name";
import { typedInto } from "../editor-parts/typed-into";
import { isLayoutLabel } from "../format/flexible-template";
import { typedLayoutName } from "../format/typed-words";

interface NameFieldProps extends Omit<ComponentProps<typeof TextInput>, "onChange"> {
  value: string;
  /** What it was called when it was added */
  givenName?: string;
  /** Something else is called the same, and may not be. */
  isTaken?: boolean;
  onName: (name: string) => void;
}

/** For whatever has a name in a layout. One that can't be saved is marked. */
export const NameField = ({ value, givenName, isTaken, onName, ...input }: NameFieldProps) => (
  <TextInput
    controlSize="sm"
    maxLength={TEMPLATE_LAYOUT_LIMITS.labelLength}
    aria-invalid={isTaken || !isLayoutLabel(value) || undefined}
    value={value}
    {...replacesName(givenName)}
    {...typedInto(typedLayoutName, onName)}
    {...input}
  />
);
