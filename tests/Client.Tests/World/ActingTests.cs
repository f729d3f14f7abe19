/*
 * Checks that actions and emotes agree between the client and the server, which run in one process
 * inside LocalWorld. The player acts through the client's managers, and the other person directly
 * on the server's Player. Each test calls Meet first and then steps the world until both sides
 * have caught up. The server's view is read from Player, the client's from ZEntity.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class ActingTests(RunningGame game)
{
    const int Wave = 1, Sit = 3, Smile = 1;

    [Fact]
    public void Who_sits_sits_for_all_until_it_walks_off_but_one_can_wave_on_the_way()
    {
        using var world = new LocalWorld();
        var (player, other) = Meet(world);
        var (character, shown) = (ZEntityMgr.Instance.PlayerEnt!, ZEntityMgr.Instance.GetEntity(other.Uuid)!);

        ZAnimActionPlayMgr.Instance.PlayAction(Sit, true);
        other.Act(new() { ActionId = Sit });
        // The client must show its own character and the other one alike, each in the state and in
        // the loop of sitting.
        foreach (var each in new[] { character, shown })
            world.StepUntil(() => each.StateMachine.CurrentState == EActorState.ActorStateAction && ClipOf(each) == "characters/resting/sit_loop");
        world.StepUntil(() => StateOf(player) == EActorState.ActorStateAction);
        Walker.Hold(KeyCode.W, true);
        // Walking off ends the sitting on the client, and the server has to follow.
        world.StepUntil(() => character.StateMachine.CurrentState == EActorState.ActorStateDefault && StateOf(player) == EActorState.ActorStateDefault);

        Walker.Hold(KeyCode.W, false);
        // The player must stand still first, or the way left over from the last walk would count
        // in the distance from start.
        world.StepUntil(() => player.Speed == 0);
        var start = player.Place;
        other.Act(new() { ActionId = Wave });
        // A wave plays as the upper clip, apart from the base clip that sitting uses, which leaves
        // the legs free to walk.
        world.StepUntil(() => ArmsOf(shown) == "characters/skeleton/wave");
        ZAnimActionPlayMgr.Instance.PlayAction(Wave, true);
        world.StepUntil(() => StateOf(player) == EActorState.ActorStateAction);
        // Remembered so that the check further down can tell a wave that goes on from one that
        // began again.
        var begun = shown.Model!.PureComponents.Get<ModelAttrActionInfoComponent>().StartTime;
        Walker.Hold(KeyCode.W, true);
        world.StepUntil(() => player.Place.DistanceTo(start) > 0.3f);
        var beside = shown.GetAttrGoPosition();
        // The other has no client to send movement, so a copy of the player's last report moves
        // it.
        other.Control(player.Report!.Clone());
        world.StepUntil(() => shown.GetAttrGoPosition() != beside);
        Assert.Equal((EActorState.ActorStateAction, EActorState.ActorStateAction), (character.StateMachine.CurrentState, StateOf(player)));
        // It was not told to wave anew with each step.
        Assert.Equal(begun, shown.Model!.PureComponents.Get<ModelAttrActionInfoComponent>().StartTime);
        // The wave runs out by itself while W is still held; the key is let go last, because the
        // input is shared with later tests.
        world.StepUntil(() => character.StateMachine.CurrentState == EActorState.ActorStateDefault);
        Walker.Hold(KeyCode.W, false);
    }

    [Fact]
    public void All_see_who_smiles()
    {
        using var world = new LocalWorld();
        var (player, other) = Meet(world);
        var shown = ZEntityMgr.Instance.GetEntity(other.Uuid)!.Model!;
        ZAnimActionPlayMgr.Instance.PlayEmote(Smile, true);
        world.StepUntil(() => player.Emote == Smile);
        // The same the other way round: the server's side smiles and the client's model shows it,
        // until 0 takes the smile away.
        other.Look(Smile);
        world.StepUntil(() => shown.GetAttrEmoteInfoEmoteId() == Smile);
        other.Look(0);
        world.StepUntil(() => shown.GetAttrEmoteInfoEmoteId() == 0);
    }

    /// <summary>The player, and somebody else who stands beside.</summary>
    (Player Player, Player Other) Meet(LocalWorld world)
    {
        // A scene that is still loading from before has to finish before the new world signs
        // anybody in.
        game.Until(() => !StageMgr.Instance.IsLoading);
        // The server's time goes with the frames, the client's own with the clock on the wall.
        world.OnFrame = ZServerTime.Instance.ForceSyncServerTime;
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading);
        // Bob exists only on the server. His session begins without a link and then shares the one
        // of ada.
        var other = new Player("bob", "Bob", 77, player.Scene) { Session = new("bob", null), IsInScene = true };
        other.Session.Attach(player.Session!.Link!, 0);
        // ClipOf and ArmsOf read AnimComp without a null check, so the other's model must be there
        // and loaded before a test goes on.
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(other.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true });
        return (player, other);
    }

    static EActorState StateOf(Player player) => (EActorState)player.State;

    static string? ClipOf(ZEntity entity) => entity.Model!.AnimComp!.ControllerState.baseClipName;

    /// <summary>
    /// The clip of the upper body, which can differ from the base clip; null is a possible answer.
    /// </summary>
    static string? ArmsOf(ZEntity entity) => entity.Model!.AnimComp!.ControllerState.upperClipName;
}
