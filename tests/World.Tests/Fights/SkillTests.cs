/*
 * Plays the player's skills at several frame rates and checks which skill runs, where he ends up
 * and what he hits. The tests press and release keys, and FightYard.Go advances the frames and
 * calls back so that a test can watch or act in between. Click is the common short press. Much
 * here is about timing: keys that come before a blow or a dash lets the next skill begin must be
 * remembered, but not for too long.
 */
using Orvex.ZGame;
using World.Tests.Movement;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>The player's own skills, from the key to the last stage.</summary>
[Collection(nameof(Yard))]
public sealed class SkillTests
{
    static readonly Vector2 Rest = default;

    /// <summary>Each key counts, also one that comes a little before the next blow may begin.</summary>
    [Theory]
    [InlineData(30, 0.45f)]
    [InlineData(60, 0.2f)]
    [InlineData(240, 0.2f)]
    public void Keys_pressed_in_time_strike_three_blows(int rate, float between)
    {
        using var fight = new FightYard();
        fight.AddSolidMonster(new(0, Yard.Ground, 1.5f));
        var (skills, hits) = (new List<int>(), 0);
        fight.Player.RegEvent(EEventLocalType.OnHit, new ZEventHandler<HitEventData>(_ => hits++));
        // A click takes 0.05 seconds, so with 0.2 between them the keys go down at about 0, 0.25
        // and 0.5. The second is then too early for the second blow, which may begin at about
        // 0.33, and must be kept until then.
        for (var i = 0; i < 3; i++)
        {
            Click(fight, FightYard.BlowSlot, rate);
            fight.Go(Rest, between, rate, Watch);
        }
        fight.Go(Rest, 2, rate, Watch);
        Assert.Equal([FightYard.Blows, FightYard.SecondBlow, FightYard.ThirdBlow], skills);
        Assert.Equal((EActorState.ActorStateDefault, 3), (fight.State, hits));

        void Watch()
        {
            // A skill is noted only when it differs from the last one noted, so a blow that lasts
            // many frames appears once. Skill ids outside the skill state are ignored.
            if (fight.State == EActorState.ActorStateSkill && fight.Player.GetSkillId() is var skill && skills.LastOrDefault() != skill)
                skills.Add(skill);
        }
    }

    /// <summary>The second blow may begin a third of a second after the first.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(240)]
    public void A_key_counts_that_comes_early(int rate)
    {
        using var fight = new FightYard();
        Click(fight, FightYard.BlowSlot, rate);
        // Leaves 0.08 seconds after the first click of 0.05, so the second key goes down at 0.13,
        // which is 0.2 before the blow may begin. The check comes at about 0.48.
        fight.Go(Rest, 0.33f - 0.2f - 0.05f, rate);
        Click(fight, FightYard.BlowSlot, rate);
        fight.Go(Rest, 0.3f, rate);
        Assert.Equal((EActorState.ActorStateSkill, FightYard.SecondBlow), (fight.State, fight.Player.GetSkillId()));
    }

    /// <summary>On, or straight to the enemy, even if that stands behind him.</summary>
    [Theory]
    [InlineData(null, 2)]
    [InlineData(-6.5f, -2)]
    public void A_blow_out_of_a_dash_reaches_farther(float? enemy, float way)
    {
        using var fight = new FightYard();
        if (enemy is { } z)
            fight.Player.SetAttrTargetId(fight.AddSolidMonster(new(0, Yard.Ground, z)).Uuid);
        fight.Player.SetAttr(EAttrModelType.EModelAnimTakeWeapon, true);
        PlayerYard.Press(EEventLocalType.InputDash);
        fight.Go(Rest, 0.2f, 60);
        Assert.Equal(EActorState.ActorStateRush, fight.State);
        Click(fight, FightYard.BlowSlot, 60);
        var skills = new HashSet<int>();
        // Holds the last place seen before the blow began, so the way of the dash itself isn't
        // counted. With the enemy behind him the difference is negative.
        var from = 0f;
        fight.Go(Rest, 0.6f, 60, () =>
        {
            if (fight.State != EActorState.ActorStateSkill)
                from = fight.Ground.Position.Z;
            else
                skills.Add(fight.Player.GetSkillId());
        });
        Assert.Equal([FightYard.RushBlow], skills);
        Assert.Equal(way, fight.Ground.Position.Z - from, 0.2f);
    }

    /// <summary>However short it is, and also if the button went down in the blow before.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    public void A_click_at_any_moment_of_a_dash_strikes(int rate)
    {
        // Dash counts its frames from -1 and starts the dash in frame 0, so a button pressed at
        // Before goes down one frame ahead of it.
        const int Before = -1;
        const float Length = 0.45f;
        using var fight = new FightYard();
        var lost = new List<(int Pressed, int LetGo)>();
        // Tries each frame of the dash with clicks of one frame up to a tenth of a second: at rate
        // 20 frames 0 to 8, held for 1 or 2. Then a click starts a blow, and the next dash breaks
        // out of it with the button already down.
        for (var frame = 0; frame < Length * rate; frame++)
        {
            for (var held = 1; held <= rate / 10; held++)
                Dash(frame, frame + held);
            Click(fight, FightYard.BlowSlot, rate);
            Dash(Before, frame);
        }
        // Pairs that brought no blow are collected and compared as text, so a failure shows all of
        // them and not just the first.
        Assert.Equal("", string.Join(' ', lost));

        void Dash(int pressed, int letGo)
        {
            // Many dashes share one yard. Place, stamina and the count of dashes are set back, or
            // later ones would start under other conditions than the first.
            fight.Player.SetLocalAttrVirtualPos(new(0, Yard.Ground, 0));
            fight.Player.PlayerCtrlComp!.RefreshControllerPosAndRot(false);
            fight.Player.SetLocalAttrOriginEnergy(PlayerYard.Stamina);
            fight.Player.SetAttr(EAttrLocalType.EAttrRushCount, 0);
            var (frame, strikes) = (Before, false);
            fight.Go(Rest, 0.6f, rate, () =>
            {
                // Only frames after the start of the dash count, because the blow from before it
                // may still be running until then.
                strikes |= frame > 0 && fight.State == EActorState.ActorStateSkill;
                if (frame == 0)
                {
                    PlayerYard.Press(EEventLocalType.InputDash);
                    Assert.Equal(EActorState.ActorStateRush, fight.State);
                }
                if (frame == pressed)
                    PlayerYard.Input.Attack(FightYard.BlowSlot, true);
                if (frame == letGo)
                    PlayerYard.Input.Attack(FightYard.BlowSlot, false);
                frame++;
            });
            if (!strikes)
                lost.Add((pressed, letGo));
            // Ends the blow, so that the next try starts from the default state.
            fight.Player.PlayerCtrlComp.ForceSwitchState(EActorState.ActorStateDefault);
        }
    }

    /// <summary>A jump, which no dash lets him do, changes nothing. But long after he was struck he doesn't want it any more.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_click_in_a_dash_waits_for_its_end_and_no_longer(bool isStruck, bool strikes)
    {
        using var fight = new FightYard();
        PlayerYard.Press(EEventLocalType.InputDash);
        fight.Go(Rest, 0.1f, 60);
        PlayerYard.Input.Attack(FightYard.BlowSlot, true);
        // Ends the dash between pressing and letting go, as a blow from an enemy would.
        if (isStruck)
            fight.Player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateDefault);
        PlayerYard.Input.Attack(FightYard.BlowSlot, false);
        PlayerYard.Press(EEventLocalType.InputJump);
        if (isStruck)
        {
            // Two seconds later a new dash begins. It must end without a strike, while the dash
            // that wasn't interrupted must turn into one. Both cases have to show the dash itself,
            // or the test would prove nothing.
            fight.Go(Rest, 2, 60);
            PlayerYard.Press(EEventLocalType.InputDash);
        }
        var states = new HashSet<EActorState>();
        fight.Go(Rest, 0.5f, 60, () => states.Add(fight.State));
        Assert.Equal((true, strikes), (states.Contains(EActorState.ActorStateRush), states.Contains(EActorState.ActorStateSkill)));
    }

    /// <summary>
    /// Holds the key for the same 0.05 seconds at any rate: 3 frames at 60, 12 at 240.
    /// </summary>
    static void Click(FightYard fight, int slot, int rate)
    {
        FightYard.Press(slot);
        fight.Go(Rest, 0.05f, rate);
        FightYard.Release(slot);
    }

    [Fact]
    public void A_charge_ends_at_the_same_place_at_any_frame_rate()
    {
        foreach (var rate in (ReadOnlySpan<int>)[30, 60, 240])
        {
            // A new yard for each rate lets every charge start from the same place. It may miss
            // four metres by 5 centimetres.
            using var fight = new FightYard();
            FightYard.Press(FightYard.ChargeSlot);
            fight.Go(Rest, 2, rate);
            Assert.InRange(fight.Ground.Position.Z, 3.95f, 4.05f);
        }
    }

    [Fact]
    public void A_charge_over_an_edge_goes_on_in_the_air()
    {
        // This class has no Dispose, so the finally block takes the replaced text back. The yard
        // is disposed before that, at the end of the try block.
        PlayerYard.Otherwise = ("SkillTable", "\"Id\": 1102,", "\"Id\": 1102, \"InheritMotionSpeed\": true,");
        try
        {
            using var fight = new FightYard();
            FightYard.Press(FightYard.ChargeSlot);
            fight.Go(Rest, 0.4f, 60);
            // After 0.4 seconds the charge is still moving. Its speed must be found in the
            // horizontal vector of the fall.
            fight.Player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateFall);
            Assert.InRange(fight.Player.GetLocalAttrJumpHorVector().Z, 2, 20);
        }
        finally
        {
            PlayerYard.Otherwise = default;
        }
    }

    [Fact]
    public void Who_aims_steps_aside_and_looks_ahead()
    {
        using var fight = new FightYard();
        FightYard.Press(FightYard.BoltSlot);
        fight.Go(Rest, 0.1f, 60);
        // Both bits are needed: one for aiming, one so that input moves him during the skill.
        // Input to the right then changes X, while he keeps looking along Z to within about 8
        // degrees.
        fight.Player.SetSkillShowState(1u << (int)ESkillShowState.ESkillAimState | 1u << (int)ESkillShowState.ESkillEnableInputMove);
        fight.Go(new(1, 0), 0.5f, 60);
        Assert.Equal((EActorState.ActorStateSkill, EMoveType.MoveEightDir), (fight.State, fight.Player.GetLocalAttrVirtualMoveType()));
        Assert.InRange(fight.Ground.Position.X, 0.4f, 1);
        Assert.True((fight.Player.GetLocalAttrVirtualRot() * Vector3.Forward).Z > 0.99f);
    }

    [Fact]
    public void A_new_scene_waits_for_no_skill_of_the_old_one()
    {
        using var fight = new FightYard();
        // The flag alone stands for a skill still being waited for. Entering the scene must clear
        // it, so that the click begins a skill at once.
        fight.Player.PlayerCtrlComp!.UseSkillWaitFlag = true;
        fight.Player.PlayerCtrlComp.OnEnterScene(8);
        Click(fight, FightYard.BlowSlot, 60);
        Assert.Equal(EActorState.ActorStateSkill, fight.State);
    }
}
