/*
 * Chooses the animations and foot effects of a jump from the type_ and step_ that the rest of the
 * class keeps. Animate runs when the state begins and again when another jump starts within it.
 * TakeOff adds step_ to an animation's enum value, so the values for the steps of one kind must
 * follow each other: step 1 of a plain jump is the one right after EJump.
 */
using Orvex.Utility;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

public sealed partial class ZStateJumpComp
{
    /// <summary>Plays the take-off of who rises, then the fall.</summary>
    void Animate()
    {
        // Monsters and pets get neither animations nor foot effects from here.
        if (Host.EntType is EEntityType.EntMonster or EEntityType.EntPet)
            return;
        var vertical = Host.GetLocalAttrJumpVerVelocity();
        // Share of the run speed: half of it gives 0.5. A plain take-off caps it at 1 and turns
        // its sign by the foot in front, while falls only ask whether it is above 0.
        var pace = ZMathExtension.Divide(Host.GetLocalAttrJumpHorVector().Length, ZMoveDataMgr.GetRunSpeed(Host));
        var start = vertical >= 0 ? 0 : -1;
        // A body with no vertical speed goes straight to the fall. Going over a wall's top keeps
        // its take-off even when the speed is already downwards.
        ReadOnlySpan<(EAnimBase, Vector2)> sequence = vertical > 0 || type_ == EJumpType.EPedalWallOver ? [TakeOff(pace), Fall(pace)] : [Fall(pace)];
        // Riders stay in the saddle, whatever throws them up.
        if (!Host.IsRiding || type_ is EJumpType.EDefault or EJumpType.ERideJump)
            Play(sequence, start);
        // The mount gets the same sequence and start as its rider, so both stay in step.
        if (type_ == EJumpType.ERideJump)
            Host.GetRideModel()?.SetAttrAnimBase(SequenceOf(sequence, [start]));
        // feet_ holds a single effect, so the old one has to end before a new one takes its place.
        EndFeet();
        if (vertical >= 0)
            feet_ = MoveEffects.TakeOff(Host, type_, step_);
    }

    /// <summary>
    /// Zero stands for no effect, which Update checks before it calls this.
    /// </summary>
    void EndFeet()
    {
        MoveEffects.ShowWhile(Host, feet_, false);
        feet_ = 0;
    }

    /// <summary>Only the player is seen to jump out of a dash.</summary>
    bool IsDashing => Host.IsPlayer && Host.GetLocalAttrDashIsDashing();

    /// <summary>Ids from which on those who are thrown differ.</summary>
    Vector2 BounceKind => new(Host.GetLocalAttrBounceJumpId() - (int)EJumpType.EBounceJump, 0);

    (EAnimBase, Vector2) TakeOff(float pace) => type_ switch
    {
        EJumpType.EReverse => (EAnimBase.EReverseJump, default),
        EJumpType.EFallen => (EAnimBase.EFallenJump, default),
        EJumpType.EShimmy => (EAnimBase.EShimmyJump + step_, default),
        EJumpType.EKickWall => (EAnimBase.EKickWallJump + step_, default),
        EJumpType.EPedalWallEnd => (EAnimBase.EPedalWallEndJump, default),
        EJumpType.EPedalWallStop => (EAnimBase.EPedalWallStopJump, default),
        EJumpType.EPedalWallOver => (EAnimBase.EPedalWallOverJump, default),
        EJumpType.ELazyJump => (EAnimBase.ELazyJump, default),
        EJumpType.EBounceJump => (EAnimBase.EBounceJump, BounceKind),
        EJumpType.ERideJump => (EAnimBase.ERideJump, new(pace > 0 ? 1 : 0, 0)),
        _ => (Host.GetLocalAttrInBattleShow() ? EAnimBase.EBattleJump + step_ : IsDashing && step_ == 0 ? EAnimBase.EJumpDash : EAnimBase.EJump + step_,
            new(MathF.Min(pace, 1) * (Host.GetFootFlag() ? -1 : 1), 0)),
    };

    (EAnimBase, Vector2) Fall(float pace) => type_ switch
    {
        EJumpType.ERideJump => (EAnimBase.ERideJumpFall, new(pace > 0 ? 1 : 0, 0)),
        _ when Host.GetLocalAttrInBattleShow() => (EAnimBase.EBattleJumpFall, default),
        EJumpType.EDefault => (IsDashing ? EAnimBase.EJumpFallDash : EAnimBase.EJumpFall, new(pace > 0 ? 1 : 0, 0)),
        EJumpType.EBounceJump => (EAnimBase.EBounceFall, BounceKind),
        EJumpType.ELazyJump => (EAnimBase.ELazyJumpFall, default),
        _ => (EAnimBase.EParkourJumpFall, default),
    };
}
