/*
 * Sets the lint rules for scripts, client and templates, and adds a rule of the house that keeps
 * the folders of src in layers. That rule turns the file and each relative import into a path
 * below src and compares their first two parts: the folder against KNOWN, and within src/app the
 * area against the area. Entries of the configuration add up, so a file in src gets the general
 * TypeScript rules, Angular's and those of the house.
 */
import { dirname, relative, resolve } from 'node:path';
import eslint from '@eslint/js';
import angular from 'angular-eslint';
import { defineConfig, globalIgnores } from 'eslint/config';
import typescript from 'typescript-eslint';
import { browserSupport } from './scripts/browser-support.js';

/** What each folder of src may know. Arrows point one way: from an area to what areas share, from there to the device. */
const KNOWN = {
  app: ['models', 'ui', 'pipes', 'services', 'platform', 'environments'],
  models: ['ui', 'pipes', 'services', 'platform', 'environments'],
  ui: ['pipes', 'services', 'platform', 'environments'],
  pipes: ['services', 'platform', 'environments'],
  services: ['platform', 'environments'],
  platform: ['environments'],
};

/** Its lists open dialogs. */
const OPENS_MODELS = 'helpdesk';

/** The tab shell shows the screens of the areas under its addresses. */
const KNOWS_EVERY_AREA = ['tabs'];

const areasStayApart = {
  create(context) {
    // src/app/wallet/list.ts becomes app, wallet and list.ts. Splitting at both kinds of slash
    // makes it work on Windows too.
    const placeOf = (file) => relative(resolve('src'), file).split(/[\\/]/);
    const [folder, area, ...rest] = placeOf(context.filename);
    // A file directly in src/app has nothing after its second part, so it belongs to no area and
    // may import from them.
    const inArea = folder === 'app' && rest.length > 0 && !KNOWS_EVERY_AREA.includes(area);

    const check = ({ source }) => {
      // Packages, exports without a source and imports whose address is computed are passed over.
      if (typeof source?.value !== 'string' || !source.value.startsWith('.')) return;
      const [toFolder, toArea, ...toRest] = placeOf(resolve(dirname(context.filename), source.value));
      if (toFolder !== folder) {
        // A folder without an entry in KNOWN, such as environments, may import from no folder but
        // its own.
        if (KNOWN[folder]?.includes(toFolder)) return;
        if (folder === 'ui' && area === OPENS_MODELS && toFolder === 'models') return;
        context.report({ node: source, message: `src/${folder} must not know src/${toFolder}.` });
      } else if (inArea && toRest.length > 0 && toArea !== area) {
        // Reached when both files lie in src/app but in different areas. A target directly in
        // src/app is open to them, as it has no third part.
        const message = `"${area}" and "${toArea}" are areas of their own: what both need moves out of src/app.`;
        context.report({ node: source, message });
      }
    };
    // Dynamic imports and re-exports are checked like plain imports, so a lazily loaded screen is
    // no way round the rule.
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    };
  },
};

/**
 * Empty patterns are allowed as parameters because Playwright requires a fixture's first parameter
 * to be destructured, even when it uses none. The house rules start one folder below src, since a
 * file directly in it has no layer to be judged by.
 */
export default defineConfig(
  globalIgnores(['dist', 'android', 'ios', 'plugins', 'test-results', '.angular']),
  { linterOptions: { reportUnusedDisableDirectives: 'error' } },
  {
    files: ['**/*.ts'],
    extends: [eslint.configs.recommended, typescript.configs.recommended],
    languageOptions: { parserOptions: { projectService: true } },
    rules: {
      'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }],
      '@typescript-eslint/await-thenable': 'error',
      '@typescript-eslint/no-floating-promises': [
        'error',
        { allowForKnownSafeCalls: [{ from: 'package', package: 'node:test', name: ['test', 'describe'] }] },
      ],
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
      '@typescript-eslint/no-unused-expressions': ['error', { allowTernary: true }],
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true },
      ],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/component-class-suffix': ['error', { suffixes: ['Page', 'Component', 'page'] }],
      '@angular-eslint/component-selector': [
        'error',
        [
          { type: 'element', prefix: 'app', style: 'kebab-case' },
          { type: 'attribute', prefix: 'app', style: 'camelCase' },
        ],
      ],
      '@angular-eslint/directive-class-suffix': 'error',
      '@angular-eslint/no-uncalled-signals': 'error',
      '@angular-eslint/prefer-host-metadata-property': 'error',
      '@angular-eslint/prefer-service-decorator': 'error',
      '@angular-eslint/prefer-signals': 'error',
      '@angular-eslint/use-lifecycle-interface': 'error',
    },
  },
  {
    files: ['src/*/**/*.ts'],
    plugins: { house: { rules: { 'areas-stay-apart': areasStayApart, 'browser-support': browserSupport } } },
    rules: { 'house/areas-stay-apart': 'error', 'house/browser-support': 'error' },
  },
  {
    files: ['**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
    rules: {
      // These buttons bring their content with them.
      '@angular-eslint/template/elements-content': [
        'error',
        { allowList: ['appBadgeRow', 'appCardFace', 'appCardRow', 'appPadKey', 'appTransactionRow'] },
      ],
    },
  },
);
