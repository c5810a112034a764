/*
 * Checks that the languages agree with each other and that each text key found in the
 * application's code has a text. The tables of both folders are read first, then the compiler's
 * types show which expressions stand for keys, in templates too. Problems gather in one set, which
 * is printed sorted at the end and decides the exit code.
 */
import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { relative } from 'node:path';
import { NgtscProgram, createCompilerHost, readConfiguration } from '@angular/compiler-cli';
import ts from 'typescript';

type Texts = Record<string, string>;

const LOCALES = 'src/assets/locales';
const TEXTS = 'src/assets/texts';
/** Screens shown while only the texts of the locales folder are there. The lock comes after a login. */
const BEFORE_LOGIN = /^src\/app\/login\/(?!code-secu\/)/;

/**
 * A set, because the same key can be missing from several places in one file and should be
 * reported once.
 */
const problems = new Set<string>();

/** What the words of a text stand around: values and markup. */
const marks = (text: string): string => (text.match(/\{\d\}|<[^>]*>/g) ?? []).sort().join(' ');

/** Reads the languages of a folder; each must have the same keys with the same marks. */
function readLanguages(folder: string): Texts {
  const tables = readdirSync(folder).map((file) => {
    const path = `${folder}/${file}`;
    const content = readFileSync(path, 'utf8');
    const texts = JSON.parse(content) as Texts;
    // JSON.parse silently keeps the last of two equal keys, so the lines that open a key are
    // counted in the raw text. This relies on one key per line, indented by two spaces.
    if (content.match(/^ {2}"/gm)?.length !== Object.keys(texts).length) problems.add(`${path}: a key stands twice`);
    return { path, texts };
  });
  // Holds the keys of all languages, so one that is absent from a single file is still noticed.
  // Where several have a key, the last file read gives the text to compare with.
  const all: Texts = Object.assign({}, ...tables.map(({ texts }) => texts)) as Texts;
  for (const { path, texts } of tables) {
    for (const [key, text] of Object.entries(all)) {
      if (!texts[key]) problems.add(`${path}: no text for "${key}"`);
      else if (marks(texts[key]) !== marks(text)) {
        problems.add(`${path}: the values or the markup of "${key}" differ from those of another language`);
      }
    }
  }
  return all;
}

/** The application's code with, for each component, the code that stands for its template. */
async function readProgram(): Promise<ts.Program> {
  const { rootNames, options } = readConfiguration('tsconfig.app.json');
  const { compiler } = new NgtscProgram(rootNames, options, createCompilerHost({ options }));
  await compiler.analyzeAsync();
  // Asking for the diagnostics makes the compiler generate the code that type-checks the
  // templates; the program fetched after it contains that code.
  compiler.getDiagnostics();
  return compiler.getCurrentProgram();
}

/** Calls back for each key that stands where the code expects a TextKey. */
function findKeys(program: ts.Program, use: (key: string, file: string) => void): void {
  const checker = program.getTypeChecker();
  const parts = (type: ts.Type): ts.Type[] => (type.isUnion() ? type.types : [type]);
  const expectsKey = (node: ts.Expression): boolean => {
    const expected = checker.getContextualType(node);
    return !!expected && parts(expected).some((type) => type.getProperty('textKey'));
  };

  for (const source of program.getSourceFiles()) {
    // Template code sits in files of its own: "a.ngtypecheck.ts" becomes "a.ts", so problems name
    // a file that exists.
    const file = relative('.', source.fileName).replace('.ngtypecheck', '');
    if (!file.startsWith('src/app/')) continue;
    const visit = (node: ts.Node): void => {
      // Children come first, as the returns below would otherwise skip keys nested in a call or a
      // property.
      ts.forEachChild(node, visit);
      const isValue =
        ts.isStringLiteralLike(node) ||
        ts.isIdentifier(node) ||
        ts.isPropertyAccessExpression(node) ||
        ts.isElementAccessExpression(node) ||
        ts.isCallExpression(node) ||
        ts.isTemplateExpression(node);
      if (!isValue || ts.isAsExpression(node.parent) || !expectsKey(node)) return;
      // The name of a property is an identifier too, but only its value can be a key.
      if (ts.isPropertyAssignment(node.parent) && node.parent.name === node) return;
      for (const type of parts(checker.getTypeAtLocation(node))) {
        // One literal may carry several keys: "a|b" is looked up as "a" and as "b".
        if (type.isStringLiteral()) type.value.split('|').forEach((key) => use(key, file));
        else if (type.flags & ts.TypeFlags.String) {
          // Drops the comments that generated template code carries inside its expressions.
          const name = node.getText(source).replace(/\/\*.*?\*\//g, '');
          problems.add(`${file}: "${name}" holds the key of a text; give it the type TextKey`);
        }
      }
    };
    visit(source);
  }
}

const early = readLanguages(LOCALES);
const late = readLanguages(TEXTS);
for (const file of readdirSync(LOCALES)) {
  if (file !== 'en-US.json' && !existsSync(`${TEXTS}/${file}`)) problems.add(`${TEXTS}/${file} is missing`);
}
if (!readFileSync(`${LOCALES}/en.json`).equals(readFileSync(`${LOCALES}/en-US.json`))) {
  problems.add(`${LOCALES}: en.json and en-US.json must be the same`);
}

findKeys(await readProgram(), (key, file) => {
  // A key found only in the late texts passes in most screens, but is a problem in one shown
  // before the login.
  if (!key || key in early || (key in late && !BEFORE_LOGIN.test(file))) return;
  problems.add(`${file}: "${key}" has no text in ${BEFORE_LOGIN.test(file) ? LOCALES : TEXTS}`);
});

for (const problem of [...problems].sort()) console.error(problem);
if (problems.size) process.exitCode = 1;
else console.log('Every text key in use has its texts.');
