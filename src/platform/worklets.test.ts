import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import ts from 'typescript';
import { expect, test } from 'vitest';

/** They run what is written into their call on the phone's drawing thread, without a word about it. */
const DRAWN = /^use(AnimatedStyle|AnimatedProps|AnimatedReaction|DerivedValue)$/;

type Fn = ts.FunctionLikeDeclaration & { body: ts.ConciseBody };

interface Source {
  file: ts.SourceFile;
  functions: Map<string, Fn>;
  /** Where a name comes from. */
  imports: Map<string, string>;
}

const sources = new Map<string, Source>();

function sourceAt(path: string): Source {
  const known = sources.get(path);
  if (known) return known;
  const file = ts.createSourceFile(path, readFileSync(path, 'utf8'), ts.ScriptTarget.Latest, true);
  const source: Source = { file, functions: new Map(), imports: new Map() };
  sources.set(path, source);
  const note = (node: ts.Node) => {
    if (ts.isFunctionDeclaration(node) && node.name)
      source.functions.set(node.name.text, node as Fn);
    if (
      ts.isVariableDeclaration(node) &&
      node.initializer &&
      ts.isArrowFunction(node.initializer)
    ) {
      source.functions.set(node.name.getText(), node.initializer);
    }
    if (ts.isImportSpecifier(node)) {
      const from = (node.parent.parent.parent.moduleSpecifier as ts.StringLiteral).text;
      source.imports.set(node.name.text, from);
    }
    ts.forEachChild(node, note);
  };
  note(file);
  return source;
}

/** Null for what a package gives, and for what the worklet itself has. */
function functionNamed(name: string, path: string): Fn | null {
  const { functions, imports } = sourceAt(path);
  const from = imports.get(name);
  if (from === undefined) return functions.get(name) ?? null;
  if (!/^(@\/|\.)/.test(from)) return null;
  const base = from.startsWith('@/') ? join('src', from.slice(2)) : join(dirname(path), from);
  const found = [`${base}.ts`, `${base}.tsx`].find(existsSync);
  return found ? functionNamed(name, found) : null;
}

const isFunction = (node: ts.Node): node is Fn =>
  ts.isFunctionDeclaration(node) || ts.isArrowFunction(node) || ts.isFunctionExpression(node);

const isMarked = ({ body }: Fn): boolean =>
  ts.isBlock(body) && body.statements[0]?.getText().replace(/;$/, '') === "'worklet'";

const isDrawn = ({ parent }: Fn): boolean =>
  ts.isCallExpression(parent) && DRAWN.test(parent.expression.getText());

/** In a browser all is one thread: there these calls work, and on the phone they end the app. */
test("what runs on the phone's drawing thread calls nothing that doesn't", () => {
  const worklets: string[] = [];
  const wrong: string[] = [];
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((path) => /\.tsx?$/.test(path) && !/\.(test|web)\.|\.d\.ts$/.test(path))
    .map((path) => join('src', path))
    .filter((path) => /'worklet'|use(Animated|Derived)/.test(readFileSync(path, 'utf8')));

  for (const path of files) {
    const look = (node: ts.Node, isInside: boolean) => {
      const isWorklet = isFunction(node) && (isMarked(node) || isDrawn(node));
      if (isWorklet) worklets.push(path);
      if (isInside && ts.isCallExpression(node) && ts.isIdentifier(node.expression)) {
        const called = functionNamed(node.expression.text, path);
        if (called && !isMarked(called)) wrong.push(`${path}: ${node.expression.text}`);
      }
      ts.forEachChild(node, (child) => look(child, isInside || isWorklet));
    };
    look(sourceAt(path).file, false);
  }
  expect(worklets.length).toBeGreaterThan(50);
  expect(wrong).toEqual([]);
});
