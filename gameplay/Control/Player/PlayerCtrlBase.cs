/*
 * Common ground of the player's states. It hands them the parts of PlayerCtrlComp, tells the
 * scripts on entry and exit, and answers what several states ask before they let another begin:
 * the status rules, skill priorities, and the room below a jump. Overrides of OnEnter and OnExit
 * have to call the base, or the scripts miss the event.
 */
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A state of the player. Scripts hear when it begins and ends.</summary>
public abstract class PlayerCtrlBase : StateCtrlBase
{
    /// <summary>
    /// First argument of the level event; the number of the current state follows it.
    /// </summary>
    const int EnterEvent = 16, ExitEvent = 17;

    protected static Global Global => ZGlobalMgr<Global>.Instance;

    /// <summary>What the state counts as when others ask what the player is doing.</summary>
    public virtual EStatusSwitch SwitchCheckStatus => EStatusSwitch.ECount;

    /// <summary>
    /// Works only on a PlayerEnt whose control component is already there.
    /// </summary>
    protected PlayerCtrlComp CtrlComp => ((PlayerEnt)Host).PlayerCtrlComp!;

    protected ZCharController CharCtrl => CtrlComp.CharCtrl!;

    protected ZEnergyMgr EnergyMgr => CtrlComp.EnergyMgr;

    protected ParkourLockComp LockComp => CtrlComp.LockComp;

    public override void OnEnter(EActorState fromState) => Tell(EnterEvent);

    public override void OnExit(EActorState toState)
    {
        // A state that permits a weapon change has to grant it anew, since the permission goes
        // with each exit.
        Host.SetAttr(EAttrLocalType.ECanChangeWeapon, false);
        // Parkour running outlasts other changes, such as one into a jump.
        if (toState is EActorState.ActorStateSkill or EActorState.ActorStateStiff)
            Host.SetAttr(EAttrLocalType.EParkourRunning, false);
        Tell(ExitEvent);
    }

    protected T Comp<T>() where T : ZComponent => Host.GetComponent<T>()!;

    protected bool IsAllowed() => ZStatusSwitchMgr.Instance.CheckSwitchEnable(SwitchCheckStatus);

    protected ECheckEnterResult AskStatus() => IsAllowed() ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    /// <summary>
    /// One bit for each state: number 3 is tested with 1 &lt;&lt; 3 = 8.
    /// </summary>
    protected bool HasSkillState(ESkillLogicState state) => (Host.GetSkillLogicState() & 1u << (int)state) != 0;

    /// <summary>Whether the skill that runs can be cut off by another one, or by a dodge.</summary>
    protected bool CheckSkillSwitchToOtherForce(EActorState toState, int newSkillId)
    {
        var rows = SkillTableBase.Rows;
        var held = rows.TryGetValue(Host.GetSkillId(), out var running, false) ? running.UnbreakSkillPriority : 0;
        // The new priority has to be greater: against a held 5, another 5 fails and 6 cuts in. A
        // skill without a row counts as 0.
        return held < toState switch
        {
            EActorState.ActorStateSkill => rows.TryGetValue(newSkillId, out var row, false) ? row.BreakSkillPriority : 0,
            EActorState.ActorStateRush => Host.GetAttr<int>(EAttrType.AttrCombatState) >= 1 ? Global.DodgeBreakSkillPriority : Global.RushBreakSkillPriority,
            _ => 0,
        };
    }

    /// <summary>Far enough above any ground, and above the bottom of the world.</summary>
    protected bool IsHighEnough(float height)
    {
        var position = Host.GetLocalAttrVirtualPos();
        // The first test measures from height 0 of the world and saves the ray. With a height of
        // 3, Y = 10 and ground at 8 fails, ground at 6 passes, and Y = 2 fails at once.
        return position.Y >= height && !ZPhysics.CheckCollideRayCast(position, position + Vector3.Down * height, ZPhysics.BlockLayerMask, out _);
    }

    /// <summary>Whether the player can act on a jump: near its top, or falling with room below.</summary>
    protected bool isJumpControllable()
    {
        var (jumpType, step) = (Host.GetLocalAttrJumpType(), Host.GetLocalAttrJumpStep());
        var jumps = ZParkourDataMgr.Instance;
        if (!ZParkourDataUtil.TryGetJumpConfig(Host, jumpType, out var config) || !jumps.CheckJumpStepValid(jumpType, step, config.StepCount))
            return false;
        // Each step has a time in which it cannot be broken off yet.
        if (ZTimeUtils.FrameTime - jumps.GetJumpTime(jumpType) < jumps.GetJumpBreakTime(jumpType, step))
            return false;
        // Once that time has passed, a bounce needs neither the top nor room below.
        if (jumpType == EJumpType.EBounceJump)
            return true;
        var speed = Host.GetLocalAttrJumpVerVelocity();
        // With a limit of 3, rising at 5 is too early and at 2 is near the top. At 0 or below, the
        // room underneath decides.
        return speed > 0 ? speed < config.GetControllableV(step) : HasRoomBelow(Global.JumpDownControllableHeight);
    }

    bool HasRoomBelow(float height)
    {
        var position = Host.GetLocalAttrVirtualPos();
        // Unlike in IsHighEnough, ground at or above the slope limit still counts as room, since
        // nobody can stand on it.
        return position.Y >= height && (!ZPhysics.CheckCollideRayCast(position, position + Vector3.Down * height, ZPhysics.BlockLayerMask, out var hit)
            || Vector3.Angle(Vector3.Up, hit.Normal) >= Global.MoveSlopeLimit);
    }

    void Tell(int e) => CallLuaBridge.DispatchEvent(LuaEventDefine.LevelEvent, e, (int)Host.StateMachine.CurrentState);
}
