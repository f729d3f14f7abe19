using DAraz.Pool;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using Quilmet.ZRpc;
using VeltEngine;
using Xunit.Abstractions;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class GameStartTests(RunningGame game, ITestOutputHelper output)
{
    [Fact]
    public void The_start_passes_all_states_and_ends_in_the_running_game()
    {
        Assert.True(game.Start == VeltTaskStatus.Succeeded, string.Join('\n', game.Log));
        Assert.Equal(Enum.GetValues<EGameStatus>(), game.States);
    }

    [Fact]
    public void Managers_that_exist_start_in_the_order_of_their_registration()
    {
        var types = new ManagerTypes(new TypeCatalog(typeof(Game).Assembly));
        var missing = ManagerList.Managers.Where(manager => types.Find(manager.Name) == null).Select(manager => manager.Name).ToList();
        output.WriteLine($"{missing.Count} of {ManagerList.Managers.Length} managers do not exist yet: {string.Join(' ', missing)}");

        const string mark = "begin init ";
        var started = game.Log.Where(line => line.Contains(mark)).Select(line => line[(line.IndexOf(mark) + mark.Length)..].Trim()).ToList();
        Assert.Contains("LuaManager", started);
        Assert.Equal(ManagerList.Managers.Select(manager => manager.Name).Where(started.Contains), started);
    }

    [Fact]
    public void Objects_of_filled_pools_are_there_before_anybody_needs_them()
    {
        var pool = ZObjectPool<StubCall>.Shared;
        pool.Recycle(pool.Rent());
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 32; i++)
            pool.Rent();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
