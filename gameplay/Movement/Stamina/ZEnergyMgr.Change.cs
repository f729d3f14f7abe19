/*
 * Works out the change of stamina per second as recovery minus scaled costs, for Update to
 * multiply by the frame time. getContinuedChangeVal adds up the costs of insight, run and actor
 * state, and CheckRecoveryType sorts what the player does into the kind from which RecoveryOf
 * picks an attribute. The values come from the player entity, which must exist, and the pause in
 * battle counts from consumeMarkTime_, which ConsumeEnergy sets.
 */
using Halvor;
using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

// What the stamina gains and loses per second.
partial class ZEnergyMgr
{
    /// <summary>
    /// False also for the dead, who neither stand by nor recover.
    /// </summary>
    public bool CheckIsNotStandby() => CheckRecoveryType() == EEnergyRecoveryType.EParkourRun;

    /// <summary>Which of the recoveries applies to what the player does.</summary>
    public EEnergyRecoveryType CheckRecoveryType()
    {
        // Null stands for no recovery at all, true for effort, false for rest.
        var isMoving = Host.StateMachine.CurrentState switch
        {
            EActorState.ActorStateDead or EActorState.ActorStateResurrection => (bool?)null,
            EActorState.ActorStateJump or EActorState.ActorStateSwim or EActorState.ActorStateFall or EActorState.ActorStateFlow
                or EActorState.ActorStateGlide or EActorState.ActorStatePedalWall or EActorState.ActorStateLevitation => true,
            EActorState.ActorStateDefault => Host.GetLocalAttrVirtualMoveType() is EMoveType.MoveDash or EMoveType.MoveDashEnd or EMoveType.MoveParkourRun,
            _ => false,
        };
        // Riding turns effort into standby, but not death into recovery.
        return isMoving is not { } moving ? EEnergyRecoveryType.ENotRecover
            : moving && !Host.IsRiding ? EEnergyRecoveryType.EParkourRun : EEnergyRecoveryType.EParkourStandby;
    }

    float getContinuedChangeVal()
    {
        var isInsight = Host.GetAttr<int>(EAttrLocalType.EInsightFlag) == 1;
        var cost = isInsight ? Parkour.ParkourInsightOriginEnergyConsume : 0;
        // On a mount only insight still costs.
        if (!Host.IsRiding)
            cost += CostOfRun() + CostOfState();
        // The pause stops only the recovery, the costs run on. Recovery 30, cost 50 and rate 1.2
        // give 30 - 60 = -30 a second.
        return (isInRecoveryCD() ? 0 : RecoveryOf(isInsight)) - cost * getConsumeRate();
    }

    static float CostOfRun()
    {
        if (Host.GetLocalAttrVirtualMoveType() != EMoveType.MoveParkourRun)
            return 0;
        var isInCombat = Host.GetIsInCombat();
        return ZParkourDataMgr.Instance.GetParkourRunStep(Host.GetAttrVirtualMoveVelocity()) switch
        {
            0 => isInCombat ? Parkour.ParkourRunBattleOriginEnergyConsume1stPhase : Parkour.ParkourRunOriginEnergyConsume1stPhase,
            1 => isInCombat ? Parkour.ParkourRunBattleOriginEnergyConsume2ndPhase : Parkour.ParkourRunOriginEnergyConsume2ndPhase,
            _ => isInCombat ? Parkour.ParkourRunBattleOriginEnergyConsume3rdPhase : Parkour.ParkourRunOriginEnergyConsume3rdPhase,
        };
    }

    /// <summary>
    /// In the default state only a dash costs here; the parkour run is left to CostOfRun, so it is
    /// not charged twice. On a wall, an input shorter than 0.00001 counts as hanging.
    /// </summary>
    static float CostOfState() => Host.StateMachine.CurrentState switch
    {
        EActorState.ActorStateDefault when Host.GetLocalAttrVirtualMoveType() == EMoveType.MoveDash =>
            Host.GetIsInCombat() ? Parkour.MoveDashBattleOriginEnergyConsume : Parkour.MoveDashOriginEnergyConsume,
        EActorState.ActorStateSwim => (ESwimStage)Host.GetAttr<int>(EAttrLocalType.ESwimStage) switch
        {
            ESwimStage.ESprint => Parkour.SwimSprintEnergyConsume,
            ESwimStage.ESwimming => Parkour.SwimEnergyConsume,
            _ => 0,
        },
        EActorState.ActorStateFlow => Parkour.ParkourFlowOriginEnergyConsume,
        EActorState.ActorStateGlide => Parkour.ParkourGlideOriginEnergyConsume,
        EActorState.ActorStatePedalWall => Host.GetAttr<Vector2>(EAttrLocalType.EParkourPedalWallInputDir).SquaredLength < 1e-10f
            ? Parkour.ParkourHangWallOriginEnergyConsume : Parkour.ParkourPedalWallOriginEnergyConsume,
        EActorState.ActorStateLevitation => Parkour.LevitationOriginEnergyConsume,
        _ => 0,
    };

    float RecoveryOf(bool isInsight)
    {
        var type = CheckRecoveryType();
        if (type == EEnergyRecoveryType.ENotRecover && !isInsight)
            return 0;
        // Insight brings the rate of effort, even at rest and to someone who would otherwise not
        // recover.
        var isStandby = type != EEnergyRecoveryType.EParkourRun && !isInsight;
        return Host.GetAttr<int>(Host.GetIsInCombat()
            ? isStandby ? EAttrType.AttrInBattleParkourStandbyOriginEnergyRecovery : EAttrType.AttrInBattleParkourOriginEnergyRecovery
            : isStandby ? EAttrType.AttrParkourStandbyOriginEnergyRecovery : EAttrType.AttrParkourOriginEnergyRecovery);
    }

    /// <summary>In battle nothing comes back for a while after an effort.</summary>
    bool isInRecoveryCD() => Host.GetIsInCombat() && ZTimeUtils.FrameTime - consumeMarkTime_ < Parkour.BattleRiseOriginEnergyCooldown;

    /// <summary>Scales all costs, never what comes back.</summary>
    static float getConsumeRate()
    {
        // Without a row the floor is 0, so only a raise has effect. -3000 gives 0.7 with a limit
        // of -5000, 0.8 with -2000 and 1 without a row.
        var least = FightAttrTableBase.GetTable(true)?.TryGetValue((int)EAttrType.AttrOriginEnergyConsumeRate, out var row, false) == true ? row!.AttrLowerLimit : 0;
        return 1 + Math.Max(Host.GetAttr<int>(EAttrType.AttrOriginEnergyConsumeRate), least) * TenThousandth;
    }
}
