interface Props {
  isWaiting: boolean;
  /** Says that there is no network, for as long as that is the reason. */
  offline?: string;
}

/** For a viewer who has no picture. */
export const WaitNotice = ({ isWaiting, offline }: Props) => (
  <>
    {isWaiting && <div className="player-wait" />}
    {offline && (
      <div className="player-offline" role="status">
        {offline}
      </div>
    )}
  </>
);
