import { addConfig, plugin } from '../config';

type ContentId = number | string;

/**
 * Stores the id by which the service knows the current video. The player itself doesn't use this id,
 * but other plugins can read it.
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
