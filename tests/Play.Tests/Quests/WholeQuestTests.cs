/*
 * Plays two stories through to their end in a local world and judges the sound recorded on the
 * way. A test signs in and waits for the scene first, and only then starts the recording, so that
 * loading isn't measured.
 */
extern alias server;

using Orvex;
using Orvex.ZGame.EPFlowGraph;
using server::VexorServer.World;

namespace Play.Tests.Quests;

[Collection(nameof(RunningGame))]
public sealed class WholeQuestTests : IDisposable
{
    readonly LocalWorld world = new();

    public void Dispose()
    {
        // The flows hang on a singleton that outlives this world, so they are stopped while the
        // world is still there.
        EPFlowManager.Instance.StopAllFlows();
        world.Dispose();
    }

    [Fact]
    public void The_quest_is_played_with_keys()
    {
        var player = SignIn();
        using var recording = new Recording(world);
        new Adventure(world, player).Play();
        Check(recording);
    }

    [Fact]
    public void The_evening_after_it_is_played_with_keys()
    {
        var player = SignIn();
        // Set before the evening begins, so that it can start without the quest being played.
        player.Data.QuestList.FinishQuest[1] = true;
        using var recording = new Recording(world);
        new Evening(world, player).Play();
        Check(recording);
    }

    /// <summary>As loud as other games, and never cut off.</summary>
    static void Check(Recording recording)
    {
        Assert.InRange(recording.Loudness, -25, -21);
        Assert.InRange(recording.Peak, 0.1f, 0.95f);
    }

    Player SignIn()
    {
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        return player;
    }
}
