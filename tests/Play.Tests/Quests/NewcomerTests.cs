/*
 * Lets a Duel fight monster 42 with isNew set, so the player never runs from its slam, and expects
 * him to win all the same.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.Fights;
using Zproto;

namespace Play.Tests.Quests;

[Collection(nameof(RunningGame))]
public sealed class NewcomerTests
{
    const int Golem = 42;

    /// <summary>With the sword, a few apples and a slow machine.</summary>
    [Fact]
    public void Who_has_never_seen_the_golem_can_beat_it()
    {
        // A frame of 0.05 s makes 20 frames a second.
        using var world = new LocalWorld { Frame = 0.05f };
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var golem = player.Scene.Actors.OfType<Monster>().Single(monster => monster.Id == Golem);
        // Six away is beyond the duel's reach of 3.2, so he has to run up before he can strike.
        player.Teleport(golem.Place with { X = golem.Place.X + 6, Dir = 270 });
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault && ZEntityMgr.Instance.GetEntity(golem.Uuid) is { Model.Loaded: true });
        Assert.True(new Duel(new(world), player, ZEntityMgr.Instance.GetEntity(golem.Uuid)!, isNew: true).Fight(), $"{golem.Health} left");
    }
}
