/*
 * Compares the pet's position in each update with its place beside the summoner, publishes the
 * result as EPetFollowStage and gives the movement module the order to follow. ZStateFollowComp
 * reads that attribute to choose the animation.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps a pet at the side of whoever summoned it.</summary>
public sealed class PetComp : ZComponent, IUpdate
{
    const float ThereWithin = 1e-4f;

    EPetFollowStage followStage_;
    int followCfgId_;

    public override bool CheckValid() => Host is PetEnt { FollowType: EPetFollowType.EForceFollow };

    public override void OnCreate()
    {
        var id = Host.GetAttr<int>(EAttrType.AttrId);
        // Without a row the pet still follows, with configuration 0, and the error is logged.
        followCfgId_ = BattlePetTableBase.Rows.TryGetValue(id, out var row) ? row.FollowConfigId : 0;
        if (row == null)
            ZDebug.LogError("[PetCtrlComp] can not find config in BattlePetTable, cfgId:{0}", id);
    }

    public override void OnDestroy() => followStage_ = EPetFollowStage.EIdle;

    public void Update(float deltaTime)
    {
        var summoner = Host.GetAttr<long>(EAttrType.AttrSummonerId);
        // While the summoner cannot be found, the last stage and movement order stay as they are.
        if (ZEntityMgr.Instance.GetEntity(summoner) is not { } leader)
            return;
        followStage_ = IsAtItsPlace(leader) ? EPetFollowStage.EIdle : EPetFollowStage.EFollow;
        Host.SetAttr(EAttrLocalType.EPetFollowStage, (int)followStage_);
        var mover = Host.MoveModuleComp!;
        // A skill takes the pet out of this control until it ends.
        mover.SetInCtrl(Host.StateMachine.CurrentState != EActorState.ActorStateSkill);
        mover.MoveContext.SetFollowMove(followCfgId_, summoner, false);
    }

    /// <summary>Those on feet stand lower or higher than their leader, as the ground is.</summary>
    bool IsAtItsPlace(ZEntity leader)
    {
        // The offset turns with the leader. Unturned at (10, 0, 5), an offset of (1, 0, -1) gives
        // (11, 0, 4); a pet at (11, 0.5, 4) is there only if it sticks to the ground.
        var place = leader.GetLocalAttrVirtualPos() + leader.GetLocalAttrVirtualRot() * Host.GetAttr<Vector3>(EAttrType.AttrOffset);
        var left = Host.GetLocalAttrVirtualPos() - place;
        return MathF.Abs(left.X) < ThereWithin && MathF.Abs(left.Z) < ThereWithin && (Host.IsStickGround || MathF.Abs(left.Y) < ThereWithin);
    }
}
