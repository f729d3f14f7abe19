/*
 * Presses the sword blow in a fight yard fed from the packed game files and checks when its
 * effects begin and that nothing stays behind. The constructor loads all content and keeps the
 * number of effects at rest in lasting, which the tests compare with later counts. Go moves yard
 * and managers frame by frame, and Strike plays a hit by hand. Managers and time scale outlive a
 * test, so Dispose puts them back.
 */
using Data.Tests;
using Orvex;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Fights;
using World.Tests.Physics;
using Zproto;
using ZResource;

namespace World.Tests.Shows;

/// <summary>What the sword's blows show, from the content of the game.</summary>
[Collection(nameof(Yard))]
public sealed class SkillShowTests : IDisposable
{
    const int Rate = 60, Blow = 110101;

    readonly FightYard fight = new(FightYard.Man);

    /// <summary>What the sword bears is always there.</summary>
    readonly int lasting;

    /// <summary>
    /// The field initializer has already built the yard here. The file source is set before the
    /// managers load, and the effects are counted only once the model is loaded and a tenth of a
    /// second has passed, so that lasting includes what the sword bears.
    /// </summary>
    public SkillShowTests()
    {
        GameFiles.Source = new Inputs.PackedFiles();
        ZEffectManager.Instance.Init();
        fight.Ground.Finish(ZEffectManager.Instance.InitAsync());
        fight.Ground.Finish(ZBattleDataMgr.Instance.InitAsync());
        fight.Ground.Until(() => fight.Player.Model!.Loaded);
        Go(0.1f);
        lasting = ZEffectManager.Instance.EffectDict!.Count;
    }

    public void Dispose()
    {
        ZEffectManager.Instance.UnInit();
        fight.Dispose();
        Time.TimeScale = 1;
    }

    /// <summary>
    /// Loader and effects get the same step as the yard; afterFrame comes last and so sees what
    /// this frame leaves.
    /// </summary>
    void Go(float seconds, int rate = Rate, Action? afterFrame = null) => fight.Go(default, seconds, rate, () =>
    {
        ZResLoader.Instance.Update(1f / rate);
        ZEffectManager.Instance.Update(1f / rate);
        ZEffectManager.Instance.LateUpdate(1f / rate);
        afterFrame?.Invoke();
    });

    public enum End { ByItself, Dodge, Stun, Death, Leaving }

    [Theory]
    [InlineData(End.ByItself)]
    [InlineData(End.Dodge)]
    [InlineData(End.Stun)]
    [InlineData(End.Death)]
    [InlineData(End.Leaving)]
    public void Nothing_is_left_of_a_blow_whenever_it_ends(End end)
    {
        var struck = new[] { fight.AddMonster(new(0.4f, Yard.Ground, 1.5f)), fight.AddMonster(new(-0.4f, Yard.Ground, 1.5f), 101) };
        // Counts the frames in which the player is slowed. With none, finding the speed back at 1
        // would prove nothing.
        var halts = 0;
        var errors = LoggedErrors.During(() =>
        {
            // Nine rounds, from 0.1 to about 0.9 seconds, break the blow off at different points.
            for (var at = 0.1f; at < 1; at += 0.1f)
            {
                FightYard.Press(FightYard.BlowSlot);
                Go(at);
                FightYard.Release(FightYard.BlowSlot);
                Strike(struck);
                Go(0.05f, Rate, () => halts += fight.Player.GetAttrBattleFrameSpeed() < 1 ? 1 : 0);
                if (end == End.Leaving)
                    ZEffectManager.Instance.OnLeaveScene();
                else if (end != End.ByItself)
                    fight.Player.PlayerCtrlComp!.ForceSwitchState(end switch { End.Dodge => EActorState.ActorStateRush, End.Stun => EActorState.ActorStateStiff, _ => EActorState.ActorStateDead });
                Go(0.2f);
                fight.Player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateDefault);
                Go(1.5f);
                Assert.False(fight.Player.Skill!.IsPlaying, $"{end} at {at}");
                Assert.DoesNotContain(struck, monster => monster.Skill!.IsPlaying);
                // Leaving the scene takes the sword's own effect too, hence 0 instead of lasting.
                Assert.Equal(end == End.Leaving ? 0 : lasting, ZEffectManager.Instance.EffectDict!.Count);
                Assert.Equal((1, default, 1), (Time.TimeScale, CameraManager.Instance.GetCurShakeOffset(), fight.Player.GetAttrBattleFrameSpeed()));
            }
        });
        // Here are no views, and entities say so once.
        Assert.DoesNotContain(errors, error => !error.EndsWith("step=LateUpdate"));
        Assert.True(halts > 0);
    }

    /// <summary>The first blow's sound begins after 0.12 seconds, its slash after 0.17.</summary>
    [Theory]
    [InlineData(30), InlineData(60), InlineData(240)]
    public void Records_begin_in_the_first_frame_after_their_time(int rate)
    {
        // -1 means not seen yet. Before and At are the last frame without the slash and the first
        // with it, counted from the skill's first frame. At 30 frames a second these are 5/30 =
        // 0.167 and 6/30 = 0.2, on either side of 0.17.
        var (began, last, slash) = (-1d, -1d, (Before: -1d, At: -1d));
        FightYard.Press(FightYard.BlowSlot);
        Go(0.6f, rate, () =>
        {
            var now = ZTimeUtils.FrameTime;
            if (began < 0 && fight.Player.Skill!.IsPlaying)
                began = now;
            if (slash.At < 0 && ZEffectManager.Instance.EffectDict!.Count > lasting)
                slash = (last - began, now - began);
            last = now;
        });
        FightYard.Release(FightYard.BlowSlot);
        Assert.InRange(slash.At, 0.1699, 0.17 + 1.0 / rate);
        Assert.InRange(slash.Before, 0, 0.1701);
    }

    [Fact]
    public void The_sword_leaves_a_trail_only_while_it_strikes()
    {
        var trail = Assert.Single(ZEffectManager.Instance.EffectDict!.Values).Context!;
        Assert.False(trail.IsVisible);
        FightYard.Press(FightYard.BlowSlot);
        var seen = 0;
        Go(0.7f, Rate, () => seen += trail.IsVisible ? 1 : 0);
        FightYard.Release(FightYard.BlowSlot);
        // Of about 42 frames, 18 to 24 must show the trail: 18 / 60 = 0.3 and 24 / 60 = 0.4
        // seconds.
        Assert.InRange(seen / (float)Rate, 0.3f, 0.4f);
        Assert.False(trail.IsVisible);
    }

    /// <summary>
    /// PlayHit takes the attacker's side, PlayBeHit that of each monster. The list is rented and
    /// goes back to its pool at the end.
    /// </summary>
    void Strike(MonsterEnt[] struck)
    {
        var hits = RepeatedField<ClientHitInfo>.Rent();
        fight.Player.Skill!.PlayHit(Blow, EBattleDataType.ESkill, new() { EventId = 1 }, hits);
        foreach (var monster in struck)
            monster.Skill!.PlayBeHit(Blow, 0, fight.Player.Uuid, EBattleDataType.ESkill, 1, [monster.GetLocalAttrVirtualPos()], null, true, true);
        RepeatedField<ClientHitInfo>.Return(ref hits!);
    }
}
