import { addConfig, plugin } from '../config';

type ContentId = number | string;

/**
 * Stores the id by which the service knows the current video. The client needs this id, because
 * messages can be addressed to the viewers of one title.
 */
export class VelmoraVcidPlugin {
  private contentId?: ContentId;

  getContentId = () => this.contentId;
  setContentId(contentId: ContentId) {
    this.contentId = contentId;
  }
}

export const addVelmoraVcid = () =>
  addConfig({ plugins: [plugin({ name: 'vcid', Plugin: VelmoraVcidPlugin })] });
