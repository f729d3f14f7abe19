/*
 * Checks the buffs that the client adds to an entity without a server message: what a new one
 * replaces, how long it lives and when it goes. They are added, asked for and deleted through
 * ZEntityHelper and kept in the NPC's ClientBuffComp. That component drops ended and deleted buffs
 * in its Update, so tests call it, directly or through Pass, before they look at what is left.
 */
using Data.Tests;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace World.Tests;

/// <summary>Buffs that the client gives by itself.</summary>
public sealed class ClientBuffTests : IDisposable
{
    const int Ending = 1, Endless = 2, WithoutRule = 3;

    readonly Scene scene = new();
    readonly NpcEnt npc, other;

    public ClientBuffTests() => (npc, other) = (Scene.Add<NpcEnt>(EEntityType.EntNpc, 1), Scene.Add<NpcEnt>(EEntityType.EntNpc, 2));

    ClientBuffComp Buffs => npc.ClientBuffComp!;

    public void Dispose() => scene.Dispose();

    [Fact]
    public void What_a_new_buff_replaces_is_up_to_the_table()
    {
        // The first comes again from the same giver, the second from another one.
        Assert.Equal([npc, other], Givers(Ending));
        // Here the newest replaces the earlier one, whoever gave it.
        Assert.Equal([other], Givers(Endless));
        // Without a valid rule the first buff stays and later ones are refused with an error. The
        // text may be logged more than once, hence Distinct.
        var errors = LoggedErrors.During(() => Assert.Equal([npc], Givers(WithoutRule)));
        Assert.Equal(["客户端Buff配置(RepeatAddRule)错误，BuffId=3"], errors.Distinct());

        IEnumerable<ZEntity> Givers(int buffId)
        {
            foreach (var from in new[] { npc, npc, other })
                ZEntityHelper.AddClientBuffToTarget(npc, from, buffId);
            return Buffs.BuffList.Where(b => b.BuffId == buffId).Select(b => b.SourceUuid).Select(uuid => Scene.Entities.GetEntity(uuid)!);
        }
    }

    [Theory]
    [InlineData(Ending, 0f, 2.5f)]
    [InlineData(Ending, 1f, 1f)]
    [InlineData(Endless, 0f, -1f)]
    [InlineData(Ending, -1f, -1f)]
    public void A_buff_lives_as_long_as_its_giver_or_the_table_says(int buffId, float asked, float life)
    {
        // An asked time of 0 leaves the life to the table, 2.5 for Ending and -1 for Endless;
        // another value overrides it. A negative life has no end.
        Assert.Equal(life, ZEntityHelper.AddClientBuff(npc, buffId, 7, asked)!.BuffMaxLife);
        // Stops 0.2 before the end, and the next Pass goes 0.2 beyond it. For an endless buff the
        // same times are run with 1 as its life.
        Pass(Math.Abs(life) - 0.2f);
        Assert.Equal([7], Buffs.BuffList.Select(b => b.UserIntParam));
        Pass(0.4f);
        Assert.Equal(life < 0, ZEntityHelper.HasClientBuff(npc, buffId));
    }

    [Fact]
    public void A_buff_that_is_taken_away_goes_with_the_next_update()
    {
        var (first, second) = (ZEntityHelper.AddClientBuff(npc, Endless)!.BuffUuid, ZEntityHelper.AddClientBuff(npc, Ending)!.BuffUuid);
        ZEntityHelper.DeleteClientBuff(npc, Endless);
        // The deleted buff is no longer found, but it stays in the list until Update.
        Assert.Equal((false, 2), (ZEntityHelper.HasClientBuff(npc, Endless), Buffs.BuffList.Count));
        Buffs.Update(0);
        Assert.Equal([second], Buffs.BuffList.Select(b => b.BuffUuid));
        // This time the buff is named by its uuid instead of its table id.
        ZEntityHelper.DeleteClientBuff(npc, second);
        Buffs.Update(0);
        Assert.Empty(Buffs.BuffList);
        Assert.True(second > first);
    }

    [Fact]
    public void Who_takes_no_buffs_gets_none()
    {
        var bullet = Scene.Add<BulletEnt>(EEntityType.EntBullet, 3);
        // A bullet takes no buffs, and neither 0 nor 99 is a buff that can be given. The answer is
        // null, not an exception.
        Assert.Equal((null, null, null), (ZEntityHelper.AddClientBuff(bullet, Ending), ZEntityHelper.AddClientBuff(npc, 0), ZEntityHelper.AddClientBuff(npc, 99)));
        ZEntityHelper.DeleteClientBuff(bullet, Ending);
        Assert.False(ZEntityHelper.HasClientBuff(bullet, Ending));
    }

    void Pass(float seconds)
    {
        // Moves the engine's clock in steps of at most 0.1. The Update after it gets 0, so buffs
        // must end by that clock and not by the time handed to them.
        for (; seconds > 0; seconds -= 0.1f)
            EngineHost.Step(Math.Min(seconds, 0.1f));
        Buffs.Update(0);
    }
}
