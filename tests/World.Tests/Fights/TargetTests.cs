/*
 * Checks how the player's target affects his charge, his lock and the mark shown on the monster.
 * The tests set the target id and the lock as attributes, let frames pass and read the outcome.
 * For the marks the yard also needs PlayerTargetSystem, and the effects played and deleted on the
 * monsters are recorded through their events.
 */
using Orvex;
using Orvex.ZGame;
using World.Tests.Physics;
using ZResource;

namespace World.Tests.Fights;

/// <summary>What follows from whom the player means.</summary>
[Collection(nameof(Yard))]
public sealed class TargetTests
{
    static readonly Vector3 Ahead = new(0, Yard.Ground, 3);
    /// <summary>
    /// The hashed addresses of the two mark effects, in the form in which EffectContext.Addr
    /// reports them.
    /// </summary>
    static readonly uint Blue = Mark("blue"), Red = Mark("red");

    static uint Mark(string colour) => ResourceManager.GetAddressRealHash("effect/character/point/p_fx_point_02_" + colour);

    /// <summary>A charge of four metres ends before the one it is meant for, at any frame rate.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(240)]
    public void Nobody_runs_through_his_target(int rate)
    {
        using var fight = new FightYard();
        var fox = fight.AddMonster(Ahead);
        fight.Player.SetAttrTargetId(fox.Uuid);
        fight.Player.SetAttrIsLock(true);
        FightYard.Press(FightYard.ChargeSlot);
        fight.Go(default, 2, rate);
        // The fox stands 3 metres away, less than the charge's 4. He must stop 1 to 1.3 metres
        // short of it, which is between 1.7 and 2.
        Assert.InRange(Ahead.Z - fight.Ground.Position.Z, 1, 1.3f);
    }

    /// <summary>Otherwise he would never get another one.</summary>
    [Fact]
    public void The_lock_ends_when_a_lent_skill_takes_the_target_away()
    {
        using var fight = new FightYard();
        fight.Player.SetAttrTargetId(fight.AddMonster(Ahead).Uuid);
        fight.Player.SetAttrIsLock(true);
        // Only the skill's target is taken away here; nobody touches the lock, which must go by
        // itself within the next frames.
        fight.Player.TargetComp!.SelectTempSkillTarget(ETempSkillType.NoTarget, 0, default);
        fight.Go(default, 0.1f, 60);
        Assert.False(fight.Player.GetAttrIsLock());
    }

    /// <summary>One mark, on whom the player has chosen, and in another colour for one whom he keeps an eye on.</summary>
    [Fact]
    public void The_target_is_marked_until_there_is_another()
    {
        using var fight = new FightYard(typeof(PlayerTargetSystem));
        var (first, second) = (fight.AddMonster(Ahead), fight.AddMonster(Ahead + new Vector3(2, 0, 0), 101));
        var marks = new List<(long Uid, long Target, uint Mark)>();
        foreach (var monster in new[] { first, second })
        {
            // Playing adds an entry and deleting removes it by its uid, so the list holds the
            // marks visible now. A single expected entry therefore also proves that the mark
            // before it has gone.
            monster.RegEvent(EEventLocalType.EffectPlay, new ZEventHandler<EffectContext>(mark => marks.Add((mark.Uid, monster.Uuid, mark.Addr))));
            monster.RegEvent(EEventLocalType.EffectDelete, new ZEventHandler<long>(uid => marks.RemoveAll(mark => mark.Uid == uid)));
        }
        Assert.Equal([(first.Uuid, Blue)], Mean(first.Uuid, false));
        Assert.Equal([(first.Uuid, Red)], Mean(first.Uuid, true));
        Assert.Equal([(second.Uuid, Blue)], Mean(second.Uuid, false));
        fight.Player.TargetComp!.CancelTarget();
        fight.Player.SetAttrTargetIsNotTick(true);
        Assert.Empty(Mean(0, false));

        // The result is evaluated only when the assertion reads it, which happens before the next
        // call changes the list.
        IEnumerable<(long, uint)> Mean(long uuid, bool isLocked)
        {
            fight.Player.SetAttrTargetId(uuid);
            fight.Player.SetAttrIsLock(isLocked);
            fight.Go(default, 0.1f, 60);
            return marks.Select(mark => (mark.Target, mark.Mark));
        }
    }
}
