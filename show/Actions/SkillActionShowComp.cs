/*
 * Plays the action records of skills and passes the aim parameter on to their infos.
 */
using Zproto;

namespace Orvex.ZGame;

public sealed class SkillActionShowComp : ZShowComp<ZSkillActionShowInfo, ActionData>
{
    /// <summary>
    /// Start is not told whether the play is passive, so Play notes it here before it calls the
    /// base.
    /// </summary>
    bool isPassive_;

    protected override EShowDataAssetType Kind => EShowDataAssetType.EAction;

    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        isPassive_ = isPassive;
        base.Play(showDataCore, showId, categoryId, isPassive);
    }

    /// <summary>Passive skills move the body only when it does nothing else.</summary>
    protected override void Start(ActionData record, long showId, int categoryId)
    {
        // An active skill passes at once. A passive one needs both: isPassiveIgnore unset and the
        // host in its default state.
        if (!isPassive_ || !record.BaseShare.isPassiveIgnore && Show.Host.StateMachine.CurrentState == EActorState.ActorStateDefault)
            base.Start(record, showId, categoryId);
    }

    protected override void Init(ZSkillActionShowInfo info, ActionData record, long showId, int categoryId) => info.Init(record, showId, categoryId, Show.ShowContext.AnimParam);
}
