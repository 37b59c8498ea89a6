export { Icon, type IconProps } from "./icon";
export * from "./icons";
export * from "./service-marks";
