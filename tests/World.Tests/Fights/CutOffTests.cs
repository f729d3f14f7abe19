/*
 * Tests that a skill which is broken off leaves no running logic, statistics, processes or event
 * handlers behind. Each case names one way to break it off. The test counts what exists while the
 * player rests, then starts each skill, cuts it off in that way, lets the player rest again and
 * expects the same counts from Leftovers.
 */
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>Skills that do not come to their end.</summary>
[Collection(nameof(Yard))]
public sealed class CutOffTests
{
    public enum End
    {
        Dash,
        Stun,
        Death,
        NewScene,
        Refusal,
    }

    [Theory]
    [InlineData(End.Dash), InlineData(End.Stun), InlineData(End.Death), InlineData(End.NewScene), InlineData(End.Refusal)]
    public void Nothing_is_left_of_them(End end)
    {
        using var fight = new FightYard();
        fight.AddMonster(new(0, Yard.Ground, 1.5f));
        fight.Player.SetAttrTargetId(100);
        fight.Player.SetAttrIsLock(true);
        // The ending is done once without a skill before counting, so that whatever it leaves by
        // itself is part of the count and is not blamed on a skill.
        CutOff(fight, end);
        Rest(fight);
        var before = Left(fight);
        foreach (var slot in (ReadOnlySpan<int>)[FightYard.BlowSlot, FightYard.ChargeSlot, FightYard.BoltSlot])
        {
            FightYard.Press(slot);
            fight.Go(default, 0.3f, 60);
            FightYard.Release(slot);
            // One running logic proves that the skill was truly under way; otherwise the
            // comparison below would prove nothing.
            Assert.Equal((EActorState.ActorStateSkill, 1), (fight.State, Left(fight).Logics));
            CutOff(fight, end);
            fight.Go(default, 0.1f, 60);
            Assert.NotEqual(EActorState.ActorStateSkill, fight.State);
            Rest(fight);
            Assert.Equal(before, Left(fight));
        }
    }

    static void Rest(FightYard fight)
    {
        fight.Player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateDefault);
        // This gives things that end by time, such as bullets under way, a chance to be gone
        // before they are counted.
        fight.Go(default, 1.5f, 60);
    }

    /// <summary>Cooldowns run on, by the clock on the wall.</summary>
    static Leftovers Left(FightYard fight) => Leftovers.Of(fight.Player) with { Cooldowns = 0 };

    static void CutOff(FightYard fight, End end)
    {
        var control = fight.Player.PlayerCtrlComp!;
        switch (end)
        {
            case End.Dash:
                control.ForceSwitchState(EActorState.ActorStateRush);
                break;
            case End.Stun:
                fight.Player.SetAttr(EAttrLocalType.EAttrStiffType, (int)EBehitType.BehitStiff);
                control.ForceSwitchState(EActorState.ActorStateStiff);
                break;
            case End.Death:
                control.ForceSwitchState(EActorState.ActorStateDead);
                break;
            case End.NewScene:
                // Leaving the scene comes first, while the skill still runs, and the change of
                // state follows.
                ZEntityMgr.Instance.OnLeaveScene();
                control.ForceSwitchState(EActorState.ActorStateDefault);
                break;
            case End.Refusal:
                // The refusal names the skill by the uuid that the player holds now, so it has to
                // be read while that skill is the current one.
                control.ForceChangeSkill(new(true, fight.Player, fight.Player.GetSkillValue().SkillUuid, 0, 0));
                break;
        }
    }
}
