import {
  type BotLiveConfig,
  type MeetingBot,
  updateBotLiveConfig,
} from "@rurove/api-client/resources/meeting-bots";
import { getNewSessionContext } from "@rurove/api-client/resources/sessions";
import { useState } from "react";
import { useLocale } from "use-intl";
import { type TranslationSetting, translationRequestFields } from "../../languages";
import { useIsHere } from "../../lib/use-is-here";
import { useTranslations } from "../../messages";
import {
  DEFAULT_TRANSLATION_TARGET,
  translationTargetOf,
  withSourceLanguage,
} from "../../recording-parts/translation/translation-choice";
import { changeOf } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { refusalOf } from "../../service/refusal";
import { useAnswer } from "../../service/use-answer";

interface BotLanguagesOptions {
  bot: MeetingBot;
  onBot: (bot: MeetingBot) => void;
  onFailure: (text: string) => void;
}

const settingOf = ({ language, translation }: BotLiveConfig): TranslationSetting => {
  if (!translation) return { mode: "off" };
  return translation.type === "two_way"
    ? { mode: "two_way", languageA: translation.language_a, languageB: translation.language_b }
    : { mode: "one_way", sourceLanguage: language, targetLanguage: translation.target_language };
};

/** The languages that the bot works with. The service keeps them; a change that it refuses is taken back. */
export function useBotLanguages({ bot, onBot, onFailure }: BotLanguagesOptions) {
  const t = useTranslations("common.live");
  const texts = useTranslations("common.meetingBot.live");
  const incident = useTranslations("common.incident");
  const locale = useLocale();
  const isHere = useIsHere();
  const { data: context, isPending } = useAnswer(getNewSessionContext);
  const [wanted, setWanted] = useState<BotLiveConfig | null>(null);
  const { language } = wanted ?? bot;
  const translation = settingOf(wanted ?? bot);
  const [remembered, setRemembered] = useState({
    target: translationTargetOf(translation, DEFAULT_TRANSLATION_TARGET),
    twoWay: translation.mode === "two_way",
  });

  async function apply(source: string | null, setting: TranslationSetting): Promise<void> {
    if (setting.mode !== "off")
      setRemembered({ target: translationTargetOf(setting, ""), twoWay: setting.mode === "two_way" });
    const config = {
      language: source,
      translation: translationRequestFields(setting, true).translation ?? null,
    };
    setWanted(config);
    try {
      onBot(
        await sendChange(
          {
            of: `bot languages ${bot.id}`,
            texts: changeOf(bot.title),
            send: (client) => updateBotLiveConfig(client, bot.id, config),
            ifLost: "again",
          },
          isHere,
        ),
      );
    } catch (error) {
      const { kind } = refusalOf(error);
      if (kind === "seatRequired") onFailure(t("seatRequired"));
      else onFailure(kind === "incident" ? incident("blocked") : texts("configFailed"));
    }
    setWanted(null);
  }

  return {
    t,
    locale,
    sourceLanguage: language,
    onLanguage: (next: string | null) => void apply(next, withSourceLanguage(translation, language, next)),
    /** Until then there may be a switch more, in the place of the language. */
    isOfferKnown: !isPending || translation.mode !== "off",
    // What is being translated now can be changed before anybody knows what is offered.
    translationEnabled: context?.capabilities.translation ?? translation.mode !== "off",
    translationPaused: context?.translation_reason === "incident" ? incident("paused") : undefined,
    translation,
    translationTarget: remembered.target,
    twoWayRemembered: remembered.twoWay,
    onTranslation: (next: TranslationSetting) =>
      void apply(next.mode === "two_way" ? next.languageA : language, next),
    busy: wanted !== null,
  };
}
