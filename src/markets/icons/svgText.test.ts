import { expect, test } from 'vitest';
import { isSvgContentType, stripSvgLead, validateSvgBody } from './svgText';

const filled = (length: number, letter = 'a') => `<svg>${letter.repeat(length - 5)}`;

test.each([
  ['<svg viewBox="0 0 1 1"/>', undefined],
  ['<?xml version="1.0"?>\n<svg>', undefined],
  ['<SVG>', 'not-svg'],
  ['<svgs>', 'not-svg'],
  ['<html><svg></svg></html>', 'not-svg'],
  ['<svg><ScRipt>', 'script'],
  ['<svg><a href="JavaScript:x">', 'javascript'],
  ['<svg><foreignObject>', 'foreignObject'],
  [filled(256 * 1024), undefined],
  [filled(256 * 1024 + 1), 'size'],
  [filled(200 * 1024, 'é'), 'size'],
])('%.40s is refused for: %s', (text, reason) => {
  expect(validateSvgBody(text)).toEqual(reason ? { ok: false, reason } : { ok: true });
});

test('what drawing programs write before the drawing goes', () => {
  const lead =
    '\uFEFF \n<?xml version="1.0"?><!-- > --> <!DOCTYPE svg [<!ENTITY a "b">]>\n<!-- -->';
  expect(stripSvgLead(`${lead}<svg/>`)).toBe('<svg/>');
});

test.each([
  ['image/svg+xml', true],
  [' IMAGE/SVG+XML ; charset=utf-8', true],
  ['text/html', false],
  [null, false],
])('the content type %s is that of a drawing: %s', (type, isSvg) => {
  expect(isSvgContentType(type)).toBe(isSvg);
});
