import { DESTINATIONS } from "@rurove/desktop-contract/connectors";
import { expect, test } from "vitest";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { PROVIDER_TEXTS } from "../../connectors/provider-texts";
import { appLocales } from "../../lib/locales";
import type { MessageCatalog } from "../../messages/catalog";
import { everyMessage } from "../../messages/every-message";
import { DESTINATION_MODALS } from "./destination-modals";

const textsAt = (found: MessageCatalog | string | undefined, path: readonly string[] = []): string[] => {
  if (found === undefined || typeof found === "string") return found ? [found] : [];
  const [key, ...below] = path;
  return key ? textsAt(found[key], below) : Object.values(found).flatMap((own) => textsAt(own));
};

// The texts of a new place begin as a copy of another's.
test.each(appLocales.flatMap((locale) => DESTINATIONS.map((place) => [place, locale] as const)))(
  "the texts of %s name no other place: %s",
  (place, locale) => {
    const { connectors } = everyMessage[locale];
    const texts = [PROVIDER_TEXTS[place], `sendTo.${DESTINATION_MODALS[place].tip}`].flatMap((path) =>
      textsAt(connectors, path.split(".")),
    );
    const others = DESTINATIONS.filter((other) => other !== place).map(
      (other) => connectorProviderLabels[other],
    );
    expect(texts.length).toBeGreaterThan(1);
    expect(texts.filter((text) => others.some((name) => text.includes(name)))).toEqual([]);
  },
);
