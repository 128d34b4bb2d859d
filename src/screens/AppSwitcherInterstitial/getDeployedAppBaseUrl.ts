import { services } from '../../../config/build';
import { Environment } from '../../foundation/identity';

interface DeployedBuild {
  platform: string;
  realm: string;
  environment: string;
  /** Selects the build of a pull request. Without a number, the released build is selected. */
  prNumber?: string;
}

export function getDeployedAppBaseUrl({ platform, realm, environment, prNumber }: DeployedBuild) {
  const { development, standard } = services.deployedBuilds;
  const host = environment === Environment.DEV ? development : standard;
  const pullRequest = prNumber ? `pr/${prNumber}/` : '';
  return `${host}/velmora-tv/${pullRequest}${platform}/${realm}`;
}
