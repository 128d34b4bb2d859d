import type { Reporter, TestModule, Vitest } from 'vitest/node';

/** Ends a run with the tests that passed only when they were tried again, and what failed at first. */
export class SecondTries implements Reporter {
  private logger?: Vitest['logger'];

  onInit({ logger }: Vitest) {
    this.logger = logger;
  }

  onTestRunEnd(modules: readonly TestModule[]) {
    const tests = modules.flatMap(({ children }) => [...children.allTests()]);
    const unsteady = tests.filter((test) => test.diagnostic()?.flaky);
    if (unsteady.length) this.logger?.error(` Passed at the second try: ${unsteady.length}\n`);
    for (const test of unsteady) {
      this.logger?.error(` ${test.module.relativeModuleId} > ${test.fullName}`);
      for (const error of test.result().errors ?? []) {
        this.logger?.printError(error, { project: test.project, showCodeFrame: false });
      }
    }
  }
}
