// The mini window's page belongs here.
export {};
