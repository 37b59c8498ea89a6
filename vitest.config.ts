import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: "node",
          environment: "node",
          include: ["apps/desktop/**/*.test.ts", "apps/local-service/**/*.test.ts", "packages/**/*.test.ts"],
          exclude: ["**/node_modules/**", "**/dist/**"],
        },
      },
      {
        test: {
          name: "pages",
          environment: "jsdom",
          include: ["apps/web/**/*.test.{ts,tsx}", "mini-page/**/*.test.{ts,tsx}"],
          exclude: ["**/node_modules/**", "**/dist/**"],
        },
      },
    ],
  },
});
