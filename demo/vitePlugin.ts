import type { Plugin } from 'vite';

/**
 * Adds the demo service to the development server. After a change to the service's code, the client is
 * loaded again, and its requests use the new code.
 */
export function demoWhileDeveloping(): Plugin {
  return {
    name: 'demo-service',
    apply: 'serve',
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        try {
          const module = await server.ssrLoadModule('/demo/shared.ts');
          if (!(await module.shared.handle(request, response))) next();
        } catch (error) {
          next(error);
        }
      });
    },
    hotUpdate({ modules, server }) {
      // The service is the only code that runs in Vite's "ssr" environment.
      if (this.environment.name === 'ssr' && modules.length) {
        server.environments.client.hot.send({ type: 'full-reload' });
      }
    },
  };
}
