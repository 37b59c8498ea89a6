import { LOCALES } from "@rurove/desktop-contract/paths";
import type { Context } from "hono";
import { html } from "hono/html";
import { z } from "zod";
import { firstOrganisation, userWithPassword } from "../../rules/people/password-sign-in";
import { inEveryLocale } from "../../server/in-every-locale";
import { page } from "../../server/page";
import { forbidden, Refusal } from "../../server/refusal";
import { startSession } from "../../server/session";
import type { Env, Resource, Service } from "../../service";

const TEXTS = {
  ja: {
    title: "ログイン",
    email: "メールアドレス",
    password: "パスワード",
    wrong: "メールアドレスまたはパスワードが正しくありません。",
    locked: "ログインに続けて失敗しました。しばらく待ってからもう一度お試しください。",
    done: "ログインしました",
    back: "共有された会議を開いていたタブに戻ってください。",
  },
  en: {
    title: "Sign in",
    email: "Email address",
    password: "Password",
    wrong: "The email address or password is wrong.",
    locked: "Too many attempts. Wait a while, then try again.",
    done: "You're signed in",
    back: "Go back to the tab with the shared meeting.",
  },
  vi: {
    title: "Đăng nhập",
    email: "Địa chỉ email",
    password: "Mật khẩu",
    wrong: "Địa chỉ email hoặc mật khẩu không đúng.",
    locked: "Bạn đã đăng nhập sai nhiều lần. Hãy đợi một lúc rồi thử lại.",
    done: "Bạn đã đăng nhập",
    back: "Hãy quay lại tab đang mở cuộc họp được chia sẻ.",
  },
};

/** Where members sign in who open a shared meeting in their browser. */
export const createSignInPage = ({ store }: Service): Resource => ({
  pages(web) {
    const path = inEveryLocale("/login");
    const localeOf = (c: Context<Env>) => z.enum(LOCALES).parse(c.req.param("locale"));

    const form = (c: Context<Env>, email = "", problem?: "wrong" | "locked") => {
      const locale = localeOf(c);
      const texts = TEXTS[locale];
      return page(
        locale,
        texts.title,
        html`<form method="post">
<label>${texts.email}<input name="email" type="email" autocomplete="username" required value="${email}"></label>
<label>${texts.password}<input name="password" type="password" autocomplete="current-password" required></label>
${problem && html`<p role="alert">${texts[problem]}</p>`}
<button type="submit">${texts.title}</button>
</form>`,
      );
    };

    web.get(path, (c) => c.html(form(c)));

    web.post(path, async (c) => {
      // Another site could sign somebody in under a name of its own, and read later what he does.
      const { origin } = new URL(c.req.url);
      if ((c.req.header("origin") ?? origin) !== origin) throw forbidden();
      const fields = await c.req.parseBody();
      const [email, password] = [String(fields.email ?? ""), String(fields.password ?? "")];
      try {
        const user = userWithPassword(store, { email, password });
        startSession(c, store, { user_id: user.id, org_id: firstOrganisation(store, user) });
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        return c.html(form(c, email, error.status === 429 ? "locked" : "wrong"), error.status);
      }
      const locale = localeOf(c);
      const { done, back } = TEXTS[locale];
      // Signed in right where the meeting was, the script leads back to it.
      return c.html(
        page(locale, done, html`<p>${back}</p><script type="module" src="/signed-in.js"></script>`),
      );
    });
  },
});
