export const menu = {
  thisScreen: "⟦menu.thisScreen⟧",
  guide: "⟦menu.guide⟧",
  start: "⟦menu.start⟧",
  trouble: "⟦menu.trouble⟧",
  news: "⟦menu.news⟧",
  center: "⟦menu.center⟧",
  allArticles: "⟦menu.allArticles⟧",
  tour: "⟦menu.tour⟧",
  back: "⟦menu.back⟧",
  support: "⟦menu.support⟧",
  recordingContinues: "⟦menu.recordingContinues⟧",
};

export const search = {
  articles: "⟦search.articles⟧",
  faq: "⟦search.faq⟧",
  resultCount: "⟦search.resultCount {count}⟧",
  minimum: "⟦search.minimum⟧",
  popular: "⟦search.popular⟧",
  globalGroup: "⟦search.globalGroup⟧",
  appSearchFailed: "⟦search.appSearchFailed⟧",
};

export const publicHeader = {
  signIn: "⟦publicHeader.signIn⟧",
  openApp: "⟦publicHeader.openApp⟧",
};

export const home = {
  title: "⟦home.title⟧",
  subtitle: "⟦home.subtitle⟧",
  searchLabel: "⟦home.searchLabel⟧",
  searchPlaceholder: "⟦home.searchPlaceholder⟧",
  searchHint: "⟦home.searchHint⟧",
  tourTitle: "⟦home.tourTitle⟧",
  tourDescription: "⟦home.tourDescription⟧",
  tourAction: "⟦home.tourAction⟧",
  noResultsTitle: "⟦home.noResultsTitle⟧",
  noResultsDescription: "⟦home.noResultsDescription⟧",
  clearSearch: "⟦home.clearSearch⟧",
  readArticle: "⟦home.readArticle⟧",
  resultCount: "⟦home.resultCount {count}⟧",
  question: "⟦home.question⟧",
  popular: "⟦home.popular⟧",
  browse: "⟦home.browse⟧",
  viewAll: "⟦home.viewAll {count}⟧",
  journeyDescription: "⟦home.journeyDescription⟧",
  troubleDescription: "⟦home.troubleDescription⟧",
  faq: "⟦home.faq⟧",
  news: "⟦home.news⟧",
  newFeature: "⟦home.newFeature⟧",
  environment: "⟦home.environment⟧",
  environmentBody: "⟦home.environmentBody⟧",
  environmentAction: "⟦home.environmentAction⟧",
  welcome: "⟦home.welcome⟧",
  welcomeDescription: "⟦home.welcomeDescription⟧",
  journeyTitle: "⟦home.journeyTitle⟧",
  viewAllTrouble: "⟦home.viewAllTrouble⟧",
};

export const categories = {
  meetings: "⟦categories.meetings⟧",
  minutes: "⟦categories.minutes⟧",
  organize: "⟦categories.organize⟧",
  settings: "⟦categories.settings⟧",
  troubleshooting: "⟦categories.troubleshooting⟧",
  start: "⟦categories.start⟧",
  record: "⟦categories.record⟧",
  deliver: "⟦categories.deliver⟧",
  find: "⟦categories.find⟧",
  trouble: "⟦categories.trouble⟧",
  adopt: "⟦categories.adopt⟧",
};

export const article = {
  helpCenter: "⟦article.helpCenter⟧",
  contents: "⟦article.contents⟧",
  outcome: "⟦article.outcome⟧",
  prerequisites: "⟦article.prerequisites⟧",
  steps: "⟦article.steps⟧",
  result: "⟦article.result⟧",
  troubleshooting: "⟦article.troubleshooting⟧",
  related: "⟦article.related⟧",
  back: "⟦article.back⟧",
  audience: "⟦article.audience {audience}⟧",
  minutes: "⟦article.minutes {count}⟧",
  verified: "⟦article.verified {date}⟧",
  copyLink: "⟦article.copyLink⟧",
  copied: "⟦article.copied⟧",
  copyError: "⟦article.copyError⟧",
  print: "⟦article.print⟧",
  next: "⟦article.next⟧",
  captureUnavailable: "⟦article.captureUnavailable⟧",
  zoom: "⟦article.zoom⟧",
  closeImage: "⟦article.closeImage⟧",
};

export const walkthrough = {
  player: "⟦walkthrough.player⟧",
  play: "⟦walkthrough.play⟧",
  pause: "⟦walkthrough.pause⟧",
  replay: "⟦walkthrough.replay⟧",
  previous: "⟦walkthrough.previous⟧",
  next: "⟦walkthrough.next⟧",
  stepOf: "⟦walkthrough.stepOf {m} {n}⟧",
  why: "⟦walkthrough.why⟧",
  warn: "⟦walkthrough.warn⟧",
  note: "⟦walkthrough.note⟧",
  progress: "⟦walkthrough.progress⟧",
  textOnly: "⟦walkthrough.textOnly⟧",
};

export const symptoms = {
  ask: "⟦symptoms.ask⟧",
  shown: "⟦symptoms.shown {message}⟧",
  quote: "⟦symptoms.quote {message}⟧",
  more: "⟦symptoms.more {count}⟧",
  none: "⟦symptoms.none⟧",
  fixOf: "⟦symptoms.fixOf {symptom}⟧",
  others: "⟦symptoms.others⟧",
  othersCount: "⟦symptoms.othersCount {count}⟧",
  desktop: "⟦symptoms.desktop⟧",
  still: "⟦symptoms.still⟧",
  all: "⟦symptoms.all⟧",
  seeSymptom: "⟦symptoms.seeSymptom {symptom}⟧",
  seeArticle: "⟦symptoms.seeArticle {article}⟧",
};

export const video = {
  title: "⟦video.title⟧",
  description: "⟦video.description⟧",
  loadError: "⟦video.loadError⟧",
  retry: "⟦video.retry⟧",
  watch: "⟦video.watch⟧",
  play: "⟦video.play⟧",
  sound: "⟦video.sound⟧",
  mute: "⟦video.mute⟧",
  close: "⟦video.close⟧",
};

export const nav = {
  home: "⟦nav.home⟧",
  label: "⟦nav.label⟧",
  contents: "⟦nav.contents⟧",
  top: "⟦nav.top⟧",
  guides: "⟦nav.guides⟧",
  trouble: "⟦nav.trouble⟧",
  faq: "⟦nav.faq⟧",
};

export const categoryDescriptions = {
  start: "⟦categoryDescriptions.start⟧",
  record: "⟦categoryDescriptions.record⟧",
  minutes: "⟦categoryDescriptions.minutes⟧",
  deliver: "⟦categoryDescriptions.deliver⟧",
  find: "⟦categoryDescriptions.find⟧",
  settings: "⟦categoryDescriptions.settings⟧",
  trouble: "⟦categoryDescriptions.trouble⟧",
  adopt: "⟦categoryDescriptions.adopt⟧",
};

export const category = {
  articleList: "⟦category.articleList⟧",
  empty: "⟦category.empty⟧",
};

export const journey = {
  record: {
    title: "⟦journey.record.title⟧",
    description: "⟦journey.record.description⟧",
  },
  review: {
    title: "⟦journey.review.title⟧",
    description: "⟦journey.review.description⟧",
  },
  approve: {
    title: "⟦journey.approve.title⟧",
    description: "⟦journey.approve.description⟧",
  },
  deliver: {
    title: "⟦journey.deliver.title⟧",
    description: "⟦journey.deliver.description⟧",
  },
};

export const faq = {
  audio: {
    question: "⟦faq.audio.question⟧",
    answer: "⟦faq.audio.answer⟧",
  },
  screen: {
    question: "⟦faq.screen.question⟧",
    answer: "⟦faq.screen.answer⟧",
  },
  playback: {
    question: "⟦faq.playback.question⟧",
    answer: "⟦faq.playback.answer⟧",
  },
  access: {
    question: "⟦faq.access.question⟧",
    answer: "⟦faq.access.answer⟧",
  },
  revise: {
    question: "⟦faq.revise.question⟧",
    answer: "⟦faq.revise.answer {action}⟧",
  },
  evidence: {
    question: "⟦faq.evidence.question⟧",
    answer: "⟦faq.evidence.answer⟧",
  },
};

export const news = {
  notetakerBot: "⟦news.notetakerBot⟧",
  myList: "⟦news.myList⟧",
  regenerate: "⟦news.regenerate⟧",
  display: "⟦news.display⟧",
  send: "⟦news.send⟧",
};

export const audience = {
  member: "⟦audience.member⟧",
  "folder-owner": "⟦audience.folder-owner⟧",
  "it-admin": "⟦audience.it-admin⟧",
};

export const trouble = {
  search: "⟦trouble.search⟧",
  all: "⟦trouble.all⟧",
  empty: "⟦trouble.empty⟧",
};
