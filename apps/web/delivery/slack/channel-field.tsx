import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { ComboBox } from "../../ui";

interface ChannelFieldProps {
  /** Those that the member has joined */
  channels: readonly DestinationTarget[];
  /** Perhaps one that he has left */
  chosen: DestinationTarget | null;
  disabled: boolean;
  onChoose: (channel: DestinationTarget) => void;
}

export function ChannelField({ channels, chosen, disabled, onChoose }: ChannelFieldProps) {
  const t = useTranslations("connectors.sendTo.slackModal");
  const execution = useTranslations("connectors.execution");
  /** Null while nobody types */
  const [typed, type] = useState<string | null>(null);

  const isListed = !chosen || channels.some(({ id }) => id === chosen.id);
  const offered = isListed ? channels : [chosen, ...channels];
  const options = offered.map((channel) => ({
    value: channel.id,
    label: `#${channel.label}${channel.private ? `（${t("private")}）` : ""}`,
  }));
  const chosenText = options.find(({ value }) => value === chosen?.id)?.label;
  return (
    <ComboBox
      label={t("channel")}
      value={chosen?.id ?? null}
      inputValue={typed ?? chosenText ?? ""}
      options={options}
      disabled={disabled}
      placeholder={chosenText ?? t("channelSearch")}
      emptyText={execution("noOptions")}
      onInputValue={type}
      onFocus={() => type("")}
      onBlur={() => type(null)}
      onChoose={({ value }) => {
        type(null);
        const channel = offered.find(({ id }) => id === value);
        if (channel) onChoose(channel);
      }}
    />
  );
}
