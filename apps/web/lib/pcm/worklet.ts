// The audio capture worklet belongs here.
export {};
