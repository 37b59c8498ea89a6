import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { ComboBox, Skeleton } from "../../ui";

interface ChannelFieldProps {
  /** Those that the member has joined; undefined until the service has told */
  channels: readonly DestinationTarget[] | undefined;
  /** Perhaps one that he has left */
  chosen: DestinationTarget | null;
  note: string | null;
  disabled: boolean;
  onChoose: (channel: DestinationTarget) => void;
}

export function ChannelField({ channels, chosen, note, disabled, onChoose }: ChannelFieldProps) {
  const t = useTranslations("connectors.sendTo.slackModal");
  const execution = useTranslations("connectors.execution");
  const join = useTranslations("common.punctuation");
  /** Null while nobody types */
  const [typed, type] = useState<string | null>(null);

  if (!chosen && !channels) return <Skeleton className="h-18 w-full" />;
  if (!chosen && channels?.length === 0) return <p className="phrase text-ink-600">{t("noChannels")}</p>;

  const joined = channels ?? [];
  const isListed = !chosen || joined.some(({ id }) => id === chosen.id);
  const offered = isListed ? joined : [chosen, ...joined];
  const options = offered.map((channel) => ({
    value: channel.id,
    label: channel.private
      ? join("bracketed", { words: `#${channel.label}`, more: t("private") })
      : `#${channel.label}`,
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
      note={note ? { text: note, failed: false } : null}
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
