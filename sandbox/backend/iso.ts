/*
 * Writes a time in milliseconds as ISO text in UTC, without the fraction of a second.
 */
import type { Iso, Ms } from '@contract/notation';

export const isoOf = (time: Ms): Iso => new Date(time).toISOString().replace(/\.\d+/, '');
