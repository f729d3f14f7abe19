/*
 * Shows a vehicle's flight with animations, client buffs and, for velocity paths, a parabola set
 * anew in each update from the attributes that CtrlVehicleJumpComp writes. Init shows the takeoff
 * and begins the loop, Update watches for a new jump type or step, and UnInit shows the landing
 * and ends the loop. When a move completes, the passengers are put back on their seats.
 */
using DAraz;
using Halvor;
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows a vehicle in the air, and those who sit on it.</summary>
public sealed class ZStateVehicleJumpComp : ZStateComponent
{
    /// <summary>
    /// Positions in JumpEffectBuffs of the vehicle's row, so the numbers have to keep to the
    /// table's order.
    /// </summary>
    const int Takeoff = 0, Loop = 1, Landing = 2;

    /// <summary>
    /// Both sets are shared by all vehicles. Add returns false the second time, so a missing type
    /// or id is logged once and not in every frame.
    /// </summary>
    static readonly HashSet<EJumpType> missing_ = [];
    static readonly HashSet<int> unknown_ = [];

    EJumpType currentJumpType_;
    int currentStep_;
    int rideJumpLoopBuffId_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        (currentStep_, currentJumpType_) = (Host.GetLocalAttrJumpStep(), Host.GetLocalAttrJumpType());
        setJumpAnim();
        // A flight that begins with the fall gets the loop without a takeoff.
        if (Host.StateMachine.CurrentState == EActorState.ActorStateJump)
            ZStateCompUtil.PlayShowClientBuff(Host, BuffOf(Takeoff));
        ZStateCompUtil.PlayLoopShowClientBuff(Host, ref rideJumpLoopBuffId_, BuffOf(Loop));
    }

    public override void UnInit(EActorState toState)
    {
        if (toState == EActorState.ActorStateDefault)
            ZStateCompUtil.PlayShowClientBuff(Host, BuffOf(Landing));
        ZStateCompUtil.StopShowClientBuff(Host, ref rideJumpLoopBuffId_);
        (currentJumpType_, currentStep_) = (EJumpType.EDefault, 0);
        base.UnInit(toState);
    }

    public override void Update(float deltaTime)
    {
        var (type, step) = (Host.GetLocalAttrJumpType(), Host.GetLocalAttrJumpStep());
        if (!ZParkourDataUtil.TryGetJumpConfig(Host, type, out var config))
        {
            if (missing_.Add(type))
                ZDebug.LogError("[ZStateVehicleJumpComp] cannot find jump config by jumpType:{0}", type);
            return;
        }
        // Init has already stored the pair, so the first update does not start the same animation
        // again.
        if ((step, type) != (currentStep_, currentJumpType_))
        {
            (currentStep_, currentJumpType_) = (step, type);
            setJumpAnim();
        }
        if (config.PathType != EJumpPathType.EVelocity)
            return;
        var way = Host.GetLocalAttrJumpHorVector();
        var isPredicted = !Host.IsPlayerControlVehicle;
        Context.SetParabolaMove(Host.GetLocalAttrJumpVerVelocity(), Global.Gravity, way.Length, 0, way.Normalized, 0, 0, 0, 0, isPredicted)
            .SetAngleSpeedRotate(Host.GetLocalAttrVirtualRot(), TurnVelocity, isPredicted);
    }

    protected override void OnMoveComplete() => ZStateCompUtil.RefreshPassengerPos(Host);

    void setJumpAnim()
    {
        if (currentJumpType_ != EJumpType.ERideJump)
            return;
        // The pace is all or nothing: a way of length 0 gives 0, one of length 7 gives 1.
        var pace = new Vector2(Mathf.Approximately(Host.GetLocalAttrJumpHorVector().Length, 0) ? 0 : 1, 0);
        var isRising = Host.GetLocalAttrJumpVerVelocity() > 0;
        // A rise of 3 plays the jump with the fall after it, while 0 or less goes straight to the
        // fall. The passengers are given just the first animation of the two.
        if (isRising)
            Play([(EAnimBase.ERideJump, pace), (EAnimBase.ERideJumpFall, pace)]);
        else
            Play(EAnimBase.ERideJumpFall, pace);
        ZStateCompUtil.PlayPassengerAnim(Host, isRising ? EAnimBase.ERideJump : EAnimBase.ERideJumpFall, pace);
    }

    int BuffOf(int moment)
    {
        var id = Host.GetAttr<int>(EAttrType.AttrId);
        if (VehicleBaseTableBase.Rows.TryGetValue(id, out var row, false))
            return moment < row.JumpEffectBuffs.Length ? row.JumpEffectBuffs[moment] : 0;
        if (unknown_.Add(id))
            ZDebug.LogError("载具表里没有找到该载具配置:id={0}", id);
        return 0;
    }
}
