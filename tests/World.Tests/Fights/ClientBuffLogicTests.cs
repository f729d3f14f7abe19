/*
 * Tests that a buff's end starts the next buff when its time runs out, and that nothing follows
 * when it is deleted.
 */
using Orvex.ZGame;

namespace World.Tests.Fights;

/// <summary>What buffs of this client do while they last.</summary>
public sealed class ClientBuffLogicTests
{
    const int First = 1, Second = 2;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_next_buff_comes_when_the_time_of_one_is_over_but_not_when_it_is_taken_away(bool isTaken)
    {
        using var yard = new FightYard();
        // The logic speaks of the first buff alone; which one comes next is told by the Second
        // handed to AddClientBuff.
        ZBattleDataMgr.Instance.Take(FightYard.Logic($$"""{ "value": { "buffs": { "{{First}}": [{ "triggers": [{ "on": "OnClientBuffEnd", "do": ["PlayClientBuff"] }] }] } } }"""));
        ZEntityHelper.AddClientBuff(yard.Player, First, Second, 0.2f);
        yard.Go(default, 0.1f, 60);
        Assert.True(ZEntityHelper.HasClientBuff(yard.Player, First));
        if (isTaken)
            ZEntityHelper.DeleteClientBuff(yard.Player, First);
        // 0.1 and 0.3 seconds make 0.4, past the 0.2 that the first buff lasts, so it is gone in
        // both cases.
        yard.Go(default, 0.3f, 60);
        Assert.Equal((false, !isTaken), (ZEntityHelper.HasClientBuff(yard.Player, First), ZEntityHelper.HasClientBuff(yard.Player, Second)));
    }
}
