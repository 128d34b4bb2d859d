import { getLocaleTimeFormat } from '../../../localisation/formats';

/** How the player writes a time of day: "8:30 pm", where the client itself writes "8:30 PM". */
export const getDateFormat = () => getLocaleTimeFormat().replace('h:mm A', 'h:mm a');
