/*
 * Looks at what a complete start of the shared game leaves behind: its states, faults, log and
 * stored preferences. Further tests run single steps again on that game, such as the bundle check,
 * the filling of pools and the trimming of resources, and drive frames until their tasks are done.
 */
using System.Text.Json;
using DAraz.Pool;
using Orvex;
using Orvex.Core;
using Quilmet.ZRpc;
using VeltEngine;
using ZResource;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class GameStartTests(RunningGame game)
{
    [Fact]
    public void The_start_passes_all_states_and_ends_in_the_running_game()
    {
        Assert.True(game.Start == VeltTaskStatus.Succeeded, string.Join('\n', game.Log));
        // The enum's values come sorted by number, so each state must be passed once and in that
        // order.
        Assert.Equal(Enum.GetValues<EGameStatus>(), game.States);
    }

    [Fact]
    public void A_start_has_nothing_to_complain_about() => Assert.True(game.Faults.Length == 0, string.Join("\n", game.Faults));

    [Fact]
    public void Managers_start_in_the_order_of_their_registration()
    {
        using var registry = typeof(GameStartTests).Assembly.GetManifestResourceStream("registry.json")!;
        var all = JsonDocument.Parse(registry).RootElement.GetProperty("asyncInitializers").EnumerateArray().Select(name => name.GetString()!);
        const string mark = "begin init ";
        // Keeps what follows the mark in each line, which is the manager's name as the registry
        // writes it.
        var started = game.Log.Where(line => line.Contains(mark)).Select(line => line[(line.IndexOf(mark) + mark.Length)..].Trim());
        Assert.Equal(all, started);
    }

    [Fact]
    public void What_is_done_once_for_a_version_is_remembered() => Assert.Equal((GameContext.AppVersion, GameContext.AppBuildNumber, 1),
        (Preferences.GetString("SHADER_VARIANT_WARM_UP"), Preferences.GetInt("[PKG_COMPLETENESS_CHECK]"), Preferences.GetInt("[MATERIAL_WARMUP_VERSION]")));

    [Fact]
    public void A_bundle_that_could_not_be_loaded_is_reported_at_the_next_start()
    {
        const string key = ResourceManager.ResourcesNeedCheckBundleIntegrityKey;
        Preferences.SetString(key, "12");
        // Only lines written after this point count, as the log also holds those of the first
        // start.
        var before = game.Log.Count;
        var check = SimpleResourceChecker.Instance.InitAsync();
        game.Until(() => check.Status != VeltTaskStatus.Pending);
        Assert.False(Preferences.HasKey(key));
        Assert.Contains(game.Log.Skip(before), line => line.Contains("12 meta:"));
    }

    [Fact]
    public void Objects_of_filled_pools_are_there_before_anybody_needs_them()
    {
        var pool = ZObjectPool<StubCall>.Shared;
        // Tests that ran before may have kept some of the first filling.
        new PoolInitialize().InitAsync();
        // One round beforehand, so that what the first use of these methods allocates is not
        // measured.
        pool.Recycle(pool.Rent());
        var before = GC.GetAllocatedBytesForCurrentThread();
        // Nothing is returned in between, so the pool must hold 32 objects at once. Making even
        // one would show up as allocated bytes.
        for (var i = 0; i < 32; i++)
            pool.Rent();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Trimming_ends_when_all_is_unloaded()
    {
        var trim = GlobalParameters.TrimResources();
        // The unloading needs frames to go on, so the game is driven until the task ends in one
        // way or another.
        game.Until(() => trim.Status != VeltTaskStatus.Pending);
        Assert.Equal(VeltTaskStatus.Succeeded, trim.Status);
    }
}
