import { type ComponentType, createElement } from 'react';
import { View } from 'react-native';
import { LazyComponent } from '../LazyComponent';
import type { SvgIconProps } from './createIcon';
import { IconName } from './iconNames';

type Drawing = ComponentType<SvgIconProps>;

/** Takes the size of the icon while it is loading, so that the content beside it doesn't move. */
const Placeholder = ({ width, height }: SvgIconProps) =>
  createElement(View, { style: { width, height } });

const lazy = (load: () => Promise<Drawing>) =>
  LazyComponent(async () => ({ default: await load() }), { renderPending: Placeholder });

export const cardBrandIcons = {
  [IconName.AMEX]: lazy(async () => (await import('./artwork/Amex')).Amex),
  [IconName.CREDIT_CARD]: lazy(async () => (await import('./artwork/CreditCard')).CreditCard),
  [IconName.DINERS]: lazy(async () => (await import('./artwork/Diners')).Diners),
  [IconName.DISCOVER]: lazy(async () => (await import('./artwork/Discover')).Discover),
  [IconName.JCB]: lazy(async () => (await import('./artwork/JCB')).JCB),
  [IconName.MASTERCARD]: lazy(async () => (await import('./artwork/Mastercard')).Mastercard),
  [IconName.UNIONPAY]: lazy(async () => (await import('./artwork/UnionPay')).UnionPay),
  [IconName.VISA]: lazy(async () => (await import('./artwork/Visa')).Visa),
};

/**
 * Icon components by name, which are loaded when they are first rendered. `LIVE` and `TEXT` are
 * missing, because `Icon` itself renders these badges.
 */
export const iconComponents: Record<Exclude<IconName, 'Live' | 'Text'>, Drawing> = {
  [IconName.ACCOUNT]: lazy(async () => (await import('./artwork/Account')).Account),
  [IconName.ACCOUNT_ACTIVE]: lazy(
    async () => (await import('./artwork/AccountActive')).AccountActive,
  ),
  [IconName.ADD]: lazy(async () => (await import('./artwork/Add')).Add),
  [IconName.ADDED_TO_WATCHLIST]: lazy(
    async () => (await import('./artwork/AddedToWatchList')).AddedToWatchlist,
  ),
  [IconName.ADD_TO_WATCHLIST]: lazy(
    async () => (await import('./artwork/AddToWatchList')).AddToWatchlist,
  ),
  [IconName.BROWSE]: lazy(async () => (await import('./artwork/Browse')).Browse),
  [IconName.CATALOG]: lazy(async () => (await import('./artwork/Catalog')).CatalogIcon),
  [IconName.CC]: lazy(async () => (await import('./artwork/CC')).CC),
  [IconName.EDIT]: lazy(async () => (await import('./artwork/Edit')).Edit),
  [IconName.CLONE]: lazy(async () => (await import('./artwork/Clone')).Clone),
  [IconName.EPG]: lazy(async () => (await import('./artwork/EPG')).EPG),
  [IconName.FAST_FORWARD_ICON]: lazy(
    async () => (await import('./artwork/FastForwardIcon')).FastForwardIcon,
  ),
  [IconName.FORWARD_TEN]: lazy(async () => (await import('./artwork/ForwardTen')).ForwardTenIcon),
  [IconName.FOUR_K]: lazy(async () => (await import('./artwork/FourK')).FourK),
  [IconName.HOME]: lazy(async () => (await import('./artwork/Home')).Home),
  [IconName.LEFT_ARROW]: lazy(async () => (await import('./artwork/LeftArrow')).LeftArrow),
  [IconName.ANNOTATIONS]: lazy(async () => (await import('./artwork/Annotations')).Annotations),
  [IconName.LIVE_NOW]: lazy(async () => (await import('./artwork/LiveNow')).LiveNow),
  [IconName.LOCATION]: lazy(async () => (await import('./artwork/Location')).Location),
  [IconName.LOCK]: lazy(async () => (await import('./artwork/Lock')).Lock),
  [IconName.LOGOUT]: lazy(async () => (await import('./artwork/Logout')).Logout),
  [IconName.PAUSE]: lazy(async () => (await import('./artwork/Pause')).Pause),
  [IconName.PLAY]: lazy(async () => (await import('./artwork/Play')).Play),
  [IconName.PLAY_BEGINNING]: lazy(
    async () => (await import('./artwork/PlayBeginning')).PlayBeginning,
  ),
  [IconName.PLAY_CIRCLE]: lazy(async () => (await import('./artwork/PlayCircle')).PlayCircle),
  [IconName.PREFERENCES]: lazy(async () => (await import('./artwork/Preferences')).Preferences),
  [IconName.REPLAY_TEN]: lazy(async () => (await import('./artwork/ReplayTen')).ReplayTenIcon),
  [IconName.RESTART]: lazy(async () => (await import('./artwork/Restart')).Restart),
  [IconName.RETRY]: lazy(async () => (await import('./artwork/Retry')).Retry),
  [IconName.REWIND_ICON]: lazy(async () => (await import('./artwork/RewindIcon')).RewindIcon),
  [IconName.RIGHT_ARROW]: lazy(async () => (await import('./artwork/RightArrow')).RightArrow),
  [IconName.SCHEDULE]: lazy(async () => (await import('./artwork/Schedule')).Schedule),
  [IconName.SEARCH]: lazy(async () => (await import('./artwork/Search')).Search),
  [IconName.SEARCH_FOCUSED]: lazy(
    async () => (await import('./artwork/SearchFocused')).SearchFocused,
  ),
  [IconName.SEASON]: lazy(async () => (await import('./artwork/Season')).Season),
  [IconName.STAR]: lazy(async () => (await import('./artwork/Star')).Star),
  [IconName.STAR_LINE]: lazy(async () => (await import('./artwork/StarLine')).StarLine),
  [IconName.HISTORY]: lazy(async () => (await import('./artwork/History')).History),
  [IconName.HISTORY_ACTIVE]: lazy(
    async () => (await import('./artwork/HistoryActive')).HistoryActive,
  ),
  [IconName.SUBSCRIPTION]: lazy(async () => (await import('./artwork/Subscription')).Subscription),
  [IconName.SUBSCRIPTION_ACTIVE]: lazy(
    async () => (await import('./artwork/SubscriptionActive')).SubscriptionActive,
  ),
  [IconName.FAVOURITE]: lazy(async () => (await import('./artwork/Favourite')).Favourite),
  [IconName.FAVOURITE_ACTIVE]: lazy(
    async () => (await import('./artwork/FavouriteActive')).FavouriteActive,
  ),
  [IconName.CHEVRON_DOWN]: lazy(async () => (await import('./artwork/ChevronDown')).ChevronDown),
  [IconName.DESCRIPTION]: lazy(async () => (await import('./artwork/Description')).Description),
  [IconName.SUBEVENTS]: lazy(async () => (await import('./artwork/SubEvents')).SubEvents),
  [IconName.TICK]: lazy(async () => (await import('./artwork/Tick')).Tick),
  [IconName.SUBTITLE]: lazy(async () => (await import('./artwork/Subtitle')).Subtitle),
  [IconName.LIVE_DOT]: lazy(async () => (await import('./artwork/LiveDot')).LiveDot),
  [IconName.SETTING]: lazy(async () => (await import('./artwork/Setting')).Setting),
  [IconName.WATCHLIST_ADD]: lazy(async () => (await import('./artwork/WatchlistAdd')).WatchlistAdd),
  [IconName.PLUS_CIRCLE]: lazy(async () => (await import('./artwork/PlusCircle')).PlusCircle),
  [IconName.TRASH]: lazy(async () => (await import('./artwork/Trash')).Trash),
  [IconName.CHECK_CIRCLE]: lazy(async () => (await import('./artwork/CheckCircle')).CheckCircle),
  [IconName.PLUS_ICON]: lazy(async () => (await import('./artwork/PlusIcon')).PlusIcon),
  ...cardBrandIcons,
};
