/*
 * Sets the lint rules for the whole project and enforces the direction of imports between the
 * folders of src/app. The table of layers is turned into one block of rules per layer and folder
 * depth, and these blocks are added behind the general TypeScript, Angular and template rules.
 */
import angular from 'angular-eslint';
import tseslint from 'typescript-eslint';

/**
 * These are folder names under src/app. A new area has to be entered here: otherwise its own
 * imports go unchecked, and the other layers may import it freely.
 */
const areas = [
  'login',
  'home',
  'receipts',
  'expense-reports',
  'expense-entry',
  'per-diem',
  'submission',
  'expense-control',
  'advances',
  'vehicles',
  'travel',
  'travel-approval',
  'profile',
];

/** What each layer may not import: everything above it. Areas stand side by side and never import one another. */
const above = {
  phone: ['core', 'domain', 'ui-kit', 'pickers', ...areas],
  core: ['domain', 'ui-kit', 'pickers', ...areas],
  domain: ['ui-kit', 'pickers', ...areas],
  'ui-kit': ['pickers', ...areas],
  pickers: areas,
  ...Object.fromEntries(areas.map((area) => [area, areas.filter((other) => other !== area)])),
};

const direction = Object.entries(above).flatMap(([layer, forbidden]) =>
  [1, 2, 3, 4].map((depth) => ({
    files: [`src/app/${layer}${'/*'.repeat(depth)}.ts`],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            {
              regex: `^(@app|\\.\\.(/\\.\\.){${depth - 1}})/(${forbidden.join('|')})/`,
              message:
                'Dependencies point one way: areas, pickers, ui-kit, domain, core, phone. Areas do not import one another.',
            },
            ...(layer === 'phone'
              ? []
              : [{ regex: '^@(capacitor|aparajita)/', message: 'Phone plug-ins are used in src/app/phone only.' }]),
          ],
        },
      ],
    },
  })),
);

/**
 * An entry with nothing but ignores applies to all the others. Later entries win where two set the
 * same rule for a file, so the order counts.
 */
export default tseslint.config(
  { ignores: ['dist/', 'node_modules/', '.angular/', 'android/', 'ios/', 'test-results/', 'playwright-report/'] },
  {
    files: ['**/*.ts'],
    extends: [...tseslint.configs.recommendedTypeChecked, ...tseslint.configs.stylisticTypeChecked],
    languageOptions: {
      parserOptions: {
        project: ['./tsconfig.app.json', './tsconfig.spec.json', './back-end/tsconfig.json'],
        tsconfigRootDir: import.meta.dirname,
      },
    },
    rules: {
      '@typescript-eslint/unbound-method': 'off',
      '@typescript-eslint/prefer-nullish-coalescing': 'off',
      '@typescript-eslint/consistent-type-definitions': ['error', 'interface'],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
    },
  },
  {
    files: ['src/app/**/*.ts'],
    extends: [...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/component-selector': [
        'error',
        { type: 'element', prefix: ['app', 'qel', 'info', 'saisie', 'travel'], style: 'kebab-case' },
      ],
      '@angular-eslint/directive-selector': [
        'error',
        { type: 'attribute', prefix: ['app', 'qel', 'form', 'control', 'lv'], style: 'camelCase' },
      ],
      // Event names such as "onClickAlert" are part of the components' fixed interfaces.
      '@angular-eslint/no-output-on-prefix': 'off',
    },
  },
  {
    files: ['src/app/**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
    rules: {
      // The toolkit's own elements (ion-item, ion-card with "button") take the keyboard by themselves.
      '@angular-eslint/template/click-events-have-key-events': 'off',
      '@angular-eslint/template/interactive-supports-focus': 'off',
    },
  },
  ...direction,
);
