/*
 * Sets the lint rules by kind of file. A file gets the rules of each entry whose pattern it
 * matches, so a spec file under `src` is checked by the general TypeScript rules, the Angular
 * rules and the ban on `vi.mock`. Templates have their own entry, and `processInlineTemplates`
 * extracts those written inside components.
 */
import angular from 'angular-eslint';
import { defineConfig } from 'eslint/config';
import tseslint from 'typescript-eslint';

/**
 * The first entry holds nothing but `ignores`, which excludes these folders from linting
 * altogether. Beside other keys, it would limit just its own entry.
 */
export default defineConfig([
  { ignores: ['dist', '.angular', '.cache', 'test-results', 'playwright-report', 'ios', 'android'] },
  {
    files: ['**/*.ts'],
    extends: [tseslint.configs.recommendedTypeChecked, tseslint.configs.stylistic],
    languageOptions: { parserOptions: { projectService: true } },
    rules: {
      '@typescript-eslint/consistent-type-definitions': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      // The plain package would bring every part that any screen uses into the first load.
      '@typescript-eslint/no-restricted-imports': [
        'error',
        { paths: [{ name: '@ionic/angular', message: 'Import from its sub-paths.', allowTypeImports: true }] },
      ],
      '@angular-eslint/component-class-suffix': ['error', { suffixes: ['Page', 'Component', 'Modal'] }],
    },
  },
  {
    files: ['src/**/*.spec.ts'],
    rules: {
      'no-restricted-properties': [
        'error',
        {
          object: 'vi',
          property: 'mock',
          message: 'Spec files share their modules: one loaded earlier stays as it is.',
        },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
  },
]);
