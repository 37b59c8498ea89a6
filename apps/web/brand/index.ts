export { BrandLogo } from "./brand-logo";
export { brandLogoPaths } from "./brand-logo-paths";
export { clearAttentionMark, flashHiddenTab } from "./flash-hidden-tab";
export { type VoiceLine, VoiceLines } from "./voice-lines";
