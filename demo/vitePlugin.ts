import type { Plugin } from 'vite';

/** Puts the demo service beside the development server; a change to it counts from the next request. */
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
  };
}
