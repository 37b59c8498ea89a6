export { BrandLogo } from "./brand-logo";
export { brandLogoPaths } from "./brand-logo-paths";
export { type VoiceLine, VoiceLines } from "./voice-lines";
