/*
 * Tests skills that wait for a second command after their button: pressing the slot turns the
 * indicator on, and FireSkill uses the skill. The constructor gives the bolt an indicator, builds
 * the yard and then starts the indicator manager; Dispose undoes this in the opposite direction.
 * Frames of aiming are run by calling LateUpdate by hand, which moves the mark or ends the aiming.
 */
using Orvex.Core;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine;
using World.Tests.Movement;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>Skills that the player aims before he uses them.</summary>
public sealed class AimingTests : IDisposable
{
    const float Reach = 12;

    /// <summary>Where the camera is.</summary>
    const float Height = 2, Behind = 3;

    readonly FightYard yard;

    public AimingTests()
    {
        // This must come before the yard is built, so that the yard finds the changed row. 1103 is
        // the skill that FightYard puts into BoltSlot.
        PlayerYard.Otherwise = ("SkillTable", "\"Id\": 1103,", $"\"Id\": 1103, \"IndicatorParam\": [1, {Reach}],");
        yard = new();
        LocalUserDataManager.Init();
        GameContext.ChooseScreens();
        ZIndicatorMgr.Instance.Init();
    }

    static ZIndicatorMgr Aim => ZIndicatorMgr.Instance;

    public void Dispose()
    {
        Aim.UnInit();
        PlayerYard.Otherwise = default;
        yard.Dispose();
    }

    [Fact]
    public void An_aimed_skill_goes_when_the_player_says_so()
    {
        yard.AddMonster(new(0, Yard.Ground, 6));
        yard.Player.SetAttrTargetId(100);
        Press();
        Assert.Equal((true, EActorState.ActorStateDefault), (Aim.IsEnable, yard.State));
        Aim.FireSkill();
        Assert.Equal((false, EActorState.ActorStateSkill), (Aim.IsEnable, yard.State));
    }

    [Theory]
    [InlineData(FightYard.BlowSlot)]
    [InlineData(FightYard.BoltSlot)]
    public void No_button_stays_pressed_after_an_aimed_skill(int slot)
    {
        var hands = PlayerInputController.Instance;
        hands.Attack(FightYard.BoltSlot, true);
        hands.Indicator(FightYard.BoltSlot, false);
        Assert.False(hands.IsAttackPress);
        // The skill may be let go through its own slot or through another one. In the first case
        // the button's release follows, and in both cases neither input object may still think it
        // is pressed.
        hands.Indicator(slot, true);
        if (slot == FightYard.BoltSlot)
            hands.Attack(slot, false);
        Assert.Equal((EActorState.ActorStateSkill, false, false), (yard.State, hands.IsAttackPress, yard.Player.GetComponent<PlayerSkillInputComp>()!.SkillInputMgr.IsPress));
    }

    [Fact]
    public void Who_does_something_else_aims_no_longer()
    {
        Press();
        Assert.True(Aim.TryCancelIndicator(true, true));
        // Nothing is aimed any more, so a second cancel has nothing to do and says so.
        Assert.False(Aim.TryCancelIndicator(true, true));
        Press();
        yard.Player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateJump);
        Aim.LateUpdate(0.1f);
        Assert.False(Aim.IsEnable);
    }

    /// <param name="pitch">degrees that the player looks down</param>
    [Theory]
    [InlineData(20, 2.49f)]
    [InlineData(2, Reach)]
    [InlineData(-20, Reach)]
    [InlineData(80, null)]
    public void The_mark_lies_where_the_player_looks_as_far_as_the_skill_reaches(float pitch, float? distance)
    {
        var eye = new Scenode("eye") { Tag = "MainCamera" }.AddComponent<Camera>().Transform;
        try
        {
            Press();
            eye.Position = yard.Player.GetLocalAttrVirtualPos() + new Vector3(0, Height, -Behind);
            // At 20 degrees the look meets the ground 2 / tan 20 = 5.49 ahead of the camera, which
            // is 2.49 ahead of the player. At 2 degrees it would be 54, so Reach limits it;
            // looking up never meets the ground and gives Reach too. At 80 degrees the point lies
            // behind the player, and nothing can be released.
            eye.Rotation = Quaternion.AngleAxis(pitch, Vector3.Right);
            Aim.LateUpdate(0.1f);
            Assert.Equal(distance.HasValue, Aim.IsCanRelease);
            Aim.FireSkill();
            if (distance is { } expected)
                Assert.Equal(expected, (yard.Player.GetIndicatorPos() - yard.Player.GetLocalAttrVirtualPos()).Length, 0.1f);
        }
        finally
        {
            // The camera carries the MainCamera tag, so it must be gone before another test looks
            // for one.
            VeltObject.DestroyImmediate(eye.Scenode);
        }
    }

    static void Press()
    {
        // The button goes down and up at once: aiming goes on after the release, until the skill
        // is fired or the aiming is cancelled.
        FightYard.Press(FightYard.BoltSlot);
        FightYard.Release(FightYard.BoltSlot);
    }
}
