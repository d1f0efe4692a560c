/**
 * Two dark palettes, fixed at build time: `colors` and its sizes for the base screens and the
 * toast, `qel` for the main tab family, its component kit and its sheets.
 */
export const colors = {
  bg: {
    base: '#0B0E14',
    raised: '#131722',
    overlay: '#1A2030',
    /** The white round plate behind coin logos. */
    iconPlate: '#FFFFFF',
  },
  border: { hairline: 'rgba(255,255,255,0.08)' },
  text: { primary: '#F2F4F8', secondary: '#9AA3B5', muted: '#7E8799' },
  // Equal colours with different meanings stay separate tokens.
  pnl: { profit: '#2FD181', loss: '#F4465D' },
  side: { long: '#2FD181', short: '#F4465D' },
  margin: { healthy: '#2FD181', caution: '#F5A524', danger: '#F4465D' },
  accent: { paper: '#EDE6D6', paperInk: '#11141B' },
} as const;

export const tintOpacity = {
  /** Background of a chip or button tinted with a side or PnL colour. */
  chip: 0.12,
  /** Highlight of a pressed list row, over `colors.text.primary`. */
  press: 0.08,
} as const;

export const spacing = {
  xs: 4,
  sm: 8,
  md: 12,
  lg: 16,
  xl: 24,
  xxl: 32,
  /** The horizontal margin of screen content. */
  gutter: 16,
} as const;

export const radii = { button: 12, card: 16, sheet: 24, pill: 999 } as const;

/** The names under which the root layout registers the font files. */
export const fonts = {
  display: { semibold: 'SpaceGrotesk_600SemiBold', bold: 'SpaceGrotesk_700Bold' },
  body: { regular: 'Inter_400Regular', medium: 'Inter_500Medium', semibold: 'Inter_600SemiBold' },
  mono: { regular: 'IBMPlexMono_400Regular', semibold: 'IBMPlexMono_600SemiBold' },
} as const;

export const fontSize = {
  /** The large account figure. */
  equity: 34,
  title: 24,
  section: 18,
  body: 15,
  secondary: 13,
  caption: 11,
} as const;

export const hairlineWidth = 1;

/** `hex` is a hash sign and six digits, as every token that is tinted. */
export function tint(hex: string, alpha: number): string {
  const channel = (at: number) => parseInt(hex.slice(at, at + 2), 16);
  return `rgba(${channel(1)},${channel(3)},${channel(5)},${alpha})`;
}

/** Display and monospaced text ("numeral") stands closer than body text. */
export function lineHeight(size: number, role: 'body' | 'numeral'): number {
  // In tenths: 15 × 1.3 must be exactly 19.5 for halves to round up.
  return Math.round((size * (role === 'body' ? 13 : 11)) / 10);
}

/** Letter spacing of display text. */
export const displayTracking = (size: number): number => -size / 100;

export const theme = { colors, spacing, radii, fonts, fontSize, tint, tintOpacity } as const;

export const qel = {
  bg: '#181A20',
  /** Cards and bottom sheets. */
  card: '#1E2329',
  /** Input fields, dark buttons, tracks and grabbers. */
  input: '#2B3139',
  line: 'rgba(255,255,255,0.06)',
  text: '#EAECEF',
  sub: '#848E9C',
  muted: '#5E6673',
  /** Names and placeholders on `input`, where `sub` would be hard to read. */
  hint: '#959FAD',
  accent: '#3EFFDC',
  brand: { telegram: '#26A5E4', line: '#06C755' },
  onAccent: '#0B0E14',
  up: '#34A67F',
  down: '#D95062',
  // Tints of brighter hues than `up` and `down`: on the dark card the text colours' own would sink.
  upBg: 'rgba(14,203,129,0.12)',
  accentBg: 'rgba(62,255,220,0.12)',
  downBg: 'rgba(246,70,93,0.12)',
} as const;

/** The weights of `QText`. */
export const qelFont = {
  reg: 'Inter_400Regular',
  med: 'Inter_500Medium',
  semi: 'Inter_600SemiBold',
} as const;
