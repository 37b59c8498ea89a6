import type { Locale } from "@rurove/desktop-contract/paths";
import { addDays } from "../../store/clock";

export interface Holiday {
  day: string;
  names: Record<Locale, string>;
}

type Rule = [day: (year: number) => string, ja: string, en: string, vi: string];

const date = (month: number, day: number) => (year: number) =>
  `${year}-${String(month).padStart(2, "0")}-${String(day).padStart(2, "0")}`;

const weekday = (day: string): number => new Date(`${day}T00:00:00Z`).getUTCDay();

const monday = (month: number, nth: number) => (year: number) => {
  const first = date(month, 1)(year);
  return addDays(first, ((8 - weekday(first)) % 7) + (nth - 1) * 7);
};

/** The years for which the formula of the equinoxes holds. */
const FIRST_YEAR = 1980;
const LAST_YEAR = 2099;

const equinox = (month: number, base: number) => (year: number) =>
  date(month, Math.floor(base + 0.242194 * (year - 1980) - Math.floor((year - 1980) / 4)))(year);

const JAPAN: Rule[] = [
  [date(1, 1), "元日", "New Year's Day", "Năm mới"],
  [monday(1, 2), "成人の日", "Coming of Age Day", "Ngày lễ thành nhân"],
  [date(2, 11), "建国記念の日", "National Foundation Day", "Ngày Quốc khánh"],
  [date(2, 23), "天皇誕生日", "Emperor's Birthday", "Sinh nhật Thiên hoàng"],
  [equinox(3, 20.8431), "春分の日", "Vernal Equinox Day", "Ngày Xuân phân"],
  [date(4, 29), "昭和の日", "Showa Day", "Ngày Chiêu Hòa"],
  [date(5, 3), "憲法記念日", "Constitution Day", "Ngày Hiến pháp"],
  [date(5, 4), "みどりの日", "Greenery Day", "Ngày Cây xanh"],
  [date(5, 5), "こどもの日", "Children's Day", "Ngày Trẻ em"],
  [monday(7, 3), "海の日", "Marine Day", "Ngày của Biển"],
  [date(8, 11), "山の日", "Mountain Day", "Ngày của Núi"],
  [monday(9, 3), "敬老の日", "Respect for the Aged Day", "Ngày Kính lão"],
  [equinox(9, 23.2488), "秋分の日", "Autumnal Equinox Day", "Ngày Thu phân"],
  [monday(10, 2), "スポーツの日", "Sports Day", "Ngày Thể thao"],
  [date(11, 3), "文化の日", "Culture Day", "Ngày Văn hóa"],
  [date(11, 23), "勤労感謝の日", "Labour Thanksgiving Day", "Ngày Cảm tạ Lao động"],
];

const SUBSTITUTE = { ja: "振替休日", en: "Substitute holiday", vi: "Ngày nghỉ bù" };

/** A working day between two holidays is one too. */
const BETWEEN = { ja: "国民の休日", en: "Citizens' Holiday", vi: "Ngày nghỉ của người dân" };

const yearInJapan = (year: number): Holiday[] => {
  const holidays = JAPAN.map(([day, ja, en, vi]) => ({ day: day(year), names: { ja, en, vi } }));
  const taken = new Set(holidays.map(({ day }) => day));
  for (const sunday of [...taken].filter((day) => weekday(day) === 0)) {
    let free = addDays(sunday, 1);
    while (taken.has(free)) free = addDays(free, 1);
    taken.add(free);
    holidays.push({ day: free, names: SUBSTITUTE });
  }
  for (const day of taken) {
    const next = addDays(day, 1);
    if (taken.has(addDays(day, 2)) && !taken.has(next)) holidays.push({ day: next, names: BETWEEN });
  }
  return holidays;
};

/** Public holidays from one day to another, both included; known for Japan only. */
export function holidaysBetween(timeZone: string, from: string, to: string): Holiday[] {
  if (timeZone !== "Asia/Tokyo") return [];
  const first = Math.max(FIRST_YEAR, Number(from.slice(0, 4)));
  const last = Math.min(LAST_YEAR, Number(to.slice(0, 4)));
  const years = Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index);
  return years
    .flatMap(yearInJapan)
    .filter(({ day }) => day >= from && day <= to)
    .sort((a, b) => a.day.localeCompare(b.day));
}
