/*
 * Plays action records on the host, but starts a drink only while the host is in its default
 * state; StopDrink ends the drinks that still run.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Moves of buffs and bullets.</summary>
public sealed class ActionShowComp : ZShowComp<ZActionShowInfo, ActionData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EAction;
    protected override bool PlaysPassive => false;

    /// <summary>Whoever drinks walks off.</summary>
    public void StopDrink()
    {
        // Goes backwards, so that an info leaving the list as it stops would not shift those still
        // to be visited.
        for (var i = InfoCount - 1; i >= 0; i--)
            if (Infos[i] is ZActionShowInfo { IsStopped: false, IsDrink: true } drink)
                drink.Stop();
    }

    protected override void Start(ActionData record, long showId, int categoryId)
    {
        if (record.Share.specialType != (int)EShowInfoActionSpecialType.EDrink || Show.Host.StateMachine.CurrentState == EActorState.ActorStateDefault)
            base.Start(record, showId, categoryId);
    }
}
