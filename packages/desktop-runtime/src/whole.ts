/**
 * Each of our parts is checked against the piece of the platform's type that it offers. Where one part hands out
 * another, the compiler would want all of that type; this is the place where it is told to let it pass.
 */
export const whole = <Type>(part: object): Type => part as Type;
