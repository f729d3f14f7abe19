/*
 * Gives the states of a steered vehicle shared access to its controller, ground check and global
 * settings.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A state of a vehicle that the player steers.</summary>
public abstract class VehicleCtrlBase : StateCtrlBase
{
    protected VehicleCtrlComp CtrlComp => ((VehicleEnt)Host).VehicleCtrlComp!;

    protected ZCharController CharCtrl => CtrlComp.CharCtrl!;

    protected bool IsStanding => CharCtrl is { IsGrounded: true, IsSlipped: false };

    /// <summary>
    /// The skill state is a bit mask, and the enum value gives the bit's position.
    /// </summary>
    protected bool IsAfterSkill => (Host.GetSkillLogicState() & 1u << (int)ESkillLogicState.ESkillAfter) != 0;

    protected static Global Global => ZGlobalMgr<Global>.Instance;
}
