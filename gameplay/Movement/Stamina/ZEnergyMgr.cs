using Halvor;
using Halvor.Table;
using Orvex.Util;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// The player's stamina: what each way of moving costs, what comes back meanwhile, and what may begin or go on with the rest.
/// The server corrects it when it has drifted too far.
/// </summary>
public sealed partial class ZEnergyMgr
{
    const float TenThousandth = 0.0001f;

    float beforeEnergy_;
    double consumeMarkTime_ = double.MinValue;
    int refusalFrame_;

    static Global Global => ZGlobalMgr<Global>.Instance;
    static GlobalParkour Parkour => ZGlobalMgr<GlobalParkour>.Instance;
    static ZEntity Host => ZEntityMgr.Instance.PlayerEnt!;

    /// <summary>Nothing is left.</summary>
    public bool IsExhaustion { get; private set; }

    public void Init()
    {
        beforeEnergy_ = Host.GetLocalAttrOriginEnergy();
        ZWorld.Instance.FireWorldEvent(EEventLocalType.BattleResChanged, ESkillCostType.SkillCostAttr, (int)EAttrType.AttrOriginEnergy);
    }

    public void UnInit()
    {
        beforeEnergy_ = 0;
        consumeMarkTime_ = double.MinValue;
    }

    public void Update(float deltaTime)
    {
        var energy = Host.GetLocalAttrOriginEnergy();
        var change = getContinuedChangeVal();
        if (!Mathf.Approximately(change, 0))
            energy = Store(energy + change * deltaTime);
        IsExhaustion = Mathf.Approximately(energy, 0);
        TellShadowRush(beforeEnergy_, energy);
        beforeEnergy_ = energy;
    }

    /// <summary>Takes what a jump or rush costs at once.</summary>
    /// <param name="step">of the jump</param>
    public void ConsumeEnergy(EMotionAbility ability, EJumpType jumpType, int step)
    {
        var energy = Host.GetLocalAttrOriginEnergy();
        var cost = ability switch
        {
            EMotionAbility.EParkourJump => CostOf(jumpType, step) + (IsFastStart(jumpType, step) ? Parkour.FastMoveToJumpOriginEnergyConsume : 0),
            EMotionAbility.ERush => Host.GetIsInCombat() ? Parkour.BattleRushOriginEnergyConsume : Parkour.RushOriginEnergyConsume,
            EMotionAbility.ERushEx => CostOfExtremeDodge(energy),
            _ => 0,
        };
        if (cost <= 0 || Mathf.Approximately(cost, 0))
            return;
        consumeMarkTime_ = ZTimeUtils.FrameTime;
        TellShadowRush(energy, Store(energy - cost * getConsumeRate()));
    }

    /// <summary>Whether there is enough to begin. The player is told if not.</summary>
    public bool CheckAbilityStartable(EMotionAbility ability, EJumpType jumpType, int step) => AlertUnless(ability switch
    {
        EMotionAbility.EParkourRun => Has(Parkour.ParkourRunOriginEnergyLimit),
        EMotionAbility.EParkourJump => jumpType == EJumpType.EDefault
            ? !IsFastStart(jumpType, step) || Has(Parkour.FastMoveToJumpOriginEnergyConsume) : Has(CostOf(jumpType, step)),
        EMotionAbility.EParkourPedalWall => Has(Parkour.ParkourPedalWallOriginEnergyLimit),
        EMotionAbility.EInsight => Has(Parkour.ParkourInsightOriginEnergyLimit),
        EMotionAbility.EFlow => Has(Parkour.FlowOriginEnergyLimit),
        EMotionAbility.EGlide => Has(Parkour.GlideOriginEnergyLimit),
        EMotionAbility.ERush => Has(Parkour.RushOriginEnergyLimit),
        EMotionAbility.ELevitation => Has(Parkour.LevitationOriginEnergyLimit),
        _ => false,
    });

    /// <summary>Whether there is enough to go on. The player is told if not.</summary>
    public bool CheckAbilityEnable(EMotionAbility ability) => AlertUnless(ability switch
    {
        EMotionAbility.EParkourJump => true,
        EMotionAbility.EParkourRun or EMotionAbility.EParkourPedalWall or EMotionAbility.EInsight or EMotionAbility.EFlow or EMotionAbility.EGlide
            or EMotionAbility.EMoveDash or EMotionAbility.ELevitation => Host.GetLocalAttrOriginEnergy() > 0,
        _ => false,
    });

    public void OnMaxEnergyChanged()
    {
        Store(Host.GetLocalAttrOriginEnergy());
        ZWorld.Instance.FireWorldEvent(EEventLocalType.BattleResChanged, ESkillCostType.SkillCostAttr, (int)EAttrType.AttrMaxOriginEnergy);
    }

    static bool Has(float energy) => Host.GetLocalAttrOriginEnergy() >= energy;

    /// <summary>Who asks in each frame is answered once.</summary>
    bool AlertUnless(bool isEnough)
    {
        if (isEnough)
            return true;
        if (Time.FrameCount > refusalFrame_ + 1)
            CallLuaBridge.SendEvent("ON_ENERGY_ALERT");
        refusalFrame_ = Time.FrameCount;
        return false;
    }

    static float Store(float energy)
    {
        energy = Math.Clamp(energy, 0, MathF.Max(Host.GetLocalAttrMaxOriginEnergy(), 0));
        Host.SetLocalAttrOriginEnergy(energy);
        return energy;
    }

    static float CostOf(EJumpType jumpType, int step) => jumpType <= EJumpType.EFive && ZParkourDataMgr.Instance.TryGetJumpConfig(jumpType, out var jump)
        ? jump.GetEnergyConsume(jumpType is EJumpType.EDefault or EJumpType.EFive ? step : 0) : 0;

    /// <summary>A jump out of a dash costs more.</summary>
    static bool IsFastStart(EJumpType jumpType, int step) => jumpType == EJumpType.EDefault && step == 0
        && (EMoveType)Host.GetAttr<int>(EAttrLocalType.EEnterJumpMoveType) is EMoveType.MoveDash or EMoveType.MoveParkourRun;

    /// <summary>Takes what is left if that is enough at all.</summary>
    static float CostOfExtremeDodge(float energy) =>
        ProfessionTableBase.Rows.TryGetValue(Host.GetAttr<int>(EAttrType.AttrProfessionId), out var row, false)
        && row.BattleRushOriginEnergyCost is { Length: 2 } cost && energy >= cost[1] ? MathF.Min(energy, cost[0]) : 0;

    /// <summary>Who watches the costs of skills hears when the stamina passes what a shadow rush needs.</summary>
    static void TellShadowRush(float before, float after)
    {
        float limit = Global.ShadowRushEnergy;
        if (before <= limit && after > limit || before >= limit && after < limit)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.BattleResChanged, ESkillCostType.SkillCostAttr, (int)EAttrType.AttrOriginEnergy);
    }
}
