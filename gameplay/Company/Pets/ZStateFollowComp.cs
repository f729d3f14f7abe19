/*
 * Plays idle or walk for a following pet, as the EPetFollowStage written by PetComp says, and
 * passes the follow order to the movement context. Init reads the summoner and the table row once,
 * Update uses them, and UnInit clears them.
 */
using Halvor;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows a pet that goes along with whoever summoned it.</summary>
public sealed class ZStateFollowComp : ZStateComponent
{
    long followUuid_;
    BattlePetTableBase? config_;

    public override bool CheckValid() => Host is PetEnt { FollowType: EPetFollowType.EForceFollow };

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        followUuid_ = Host.GetAttr<long>(EAttrType.AttrSummonerId);
        // Without a row config_ is null, which keeps Update from doing anything.
        if (BattlePetTableBase.Rows.TryGetValue(Host.GetAttr<int>(EAttrType.AttrId), out config_))
            Play(EAnimBase.EIdle);
    }

    public override void Update(float deltaTime)
    {
        if (config_ == null || ZEntityMgr.Instance.GetEntity(followUuid_) == null)
            return;
        var stage = (EPetFollowStage)Host.GetAttr<int>(EAttrLocalType.EPetFollowStage);
        // The last argument is true only while the pet still has a way to go.
        Context.SetFollowMove(config_.FollowConfigId, followUuid_, stage == EPetFollowStage.EFollow);
        if (stage == EPetFollowStage.EIdle)
            Play(EAnimBase.EIdle);
        else
            Play(EAnimBase.EWalk, new(0, 1));
    }

    public override void UnInit(EActorState toState)
    {
        (followUuid_, config_) = (0, null);
        base.UnInit(toState);
    }
}
