import { defineConfig } from 'vitest/config';

// The first test that loads a screen waits for its scripts too, on whatever machine.
export default defineConfig({ test: { testTimeout: 90_000 } });
