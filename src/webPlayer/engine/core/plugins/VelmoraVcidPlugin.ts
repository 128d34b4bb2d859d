import { addConfig, plugin } from '../config';

type ContentId = number | string;

/** Knows which title of the service plays, for messages that are meant for the viewers of one title. */
export class VelmoraVcidPlugin {
  private contentId?: ContentId;

  getContentId = () => this.contentId;
  setContentId(contentId: ContentId) {
    this.contentId = contentId;
  }
}

export const addVelmoraVcid = () =>
  addConfig({ plugins: [plugin({ name: 'vcid', Plugin: VelmoraVcidPlugin })] });
