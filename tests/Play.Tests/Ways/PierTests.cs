/*
 * Drives a signed-in player in a local world to and around a pier, by the keys and scripts that
 * steer him in play. Each test signs in, waits until the scene is up and no scene switch runs,
 * teleports to a start and then follows the walker's place and state. The waits step the world, so
 * an assertion after one looks at the moment at which that wait ended. The running game is shared
 * through the collection, while each test opens and disposes a world of its own.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Play.Tests.Fishing;
using VeltEngine;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Ways;

[Collection(nameof(RunningGame))]
public sealed class PierTests
{
    const int Wish = 201, OfTheStag = 202, OfSupper = 203, Beach = 3;
    const uint Quest = 2, Supper = 2002;

    [Theory]
    [InlineData(60)]
    [InlineData(20)]
    public void Who_runs_to_the_fish_from_the_village_can_cast_at_once(int framesPerSecond)
    {
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("maya"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Data.QuestList.FinishQuest[1] = true;
        player.Teleport(new(394, 48.2f, 443, 0));
        // Taking the walker's own Y on both sides leaves the height out, so just X and Z have to
        // come within 1 of the target.
        world.Until(() => (Walker.Place - new Vector3(394, Walker.Place.Y, 443)).Length < 1 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        player.EndTalk(Wish);
        player.EndTalk(OfTheStag);
        player.OnZone(Beach, true);
        player.EndTalk(OfSupper);
        world.Until(() => ShownStepOf(Quest) == Supper);
        walker.Pass(1);

        // Set only now, so that the preparation keeps the usual step and the run itself goes in
        // steps of 1/60 or 1/20, about 0.017 or 0.05.
        world.Frame = 1f / framesPerSecond;
        walker.Tap(KeyCode.G);
        // The move stage has to be seen first. Otherwise the next wait could end at once, before
        // the way has begun.
        world.Until(() => ZPathFindingMgr.Instance.CurStage == EPathFindingStage.EMove);
        world.Until(() => !ZPathFindingMgr.Instance.IsPathFinding, 200);
        walker.Pass(1);
        Assert.True(Walker.Place.Y > 20.5f && Walker.State == EActorState.ActorStateDefault, $"{Walker.State} at {Walker.Place}");
        world.Until(() => Fisherman.IsOffered);
        walker.Tap(KeyCode.F);
        world.Until(() => Walker.State == EActorState.ActorStateFishing);
    }

    [Fact]
    public void Beside_the_pier_he_finds_onto_it_and_does_not_run_up_its_edge()
    {
        const int land = 101;
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("maya"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Gathers the states seen in both calls of Watch. A single frame in another state than the
        // default one leaves a second entry and fails the comparison at the end.
        var states = new HashSet<EActorState>();

        Put(643, 357);
        Scripts.Run($"require('play.way').Run({land}, Vector3.New(650.7, 20.75, 370.05))");
        world.Until(() => ZPathFindingMgr.Instance.CurStage == EPathFindingStage.EMove);
        Watch(() => !ZPathFindingMgr.Instance.IsPathFinding);
        Assert.True(Walker.Place.X > 650 && Walker.Place.Y > 20.5f, $"at {Walker.Place}");

        // In the water, with the key held that leads against the pier.
        Put(643.2f, 371.5f);
        walker.Look(160, 15);
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.W, 0, 0));
        var end = Time.Now + 2;
        Watch(() => Time.Now > end);
        Assert.Equal([EActorState.ActorStateDefault], states);

        // Waits without Watch, so the states he passes through while being moved are not gathered.
        void Put(float x, float z)
        {
            player.Teleport(new(x, 21.5f, z, 0));
            world.Until(() => new Vector2(Walker.Place.X - x, Walker.Place.Z - z).Length < 1 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
            // Ways follow each other no faster.
            walker.Pass(1);
        }

        void Watch(Func<bool> isOver) => world.Until(() =>
        {
            states.Add(Walker.State);
            return isOver();
        });
    }

    [Fact]
    public void Whoever_swims_is_told_to_come_ashore_unless_a_way_stone_takes_him()
    {
        const int inVillage = 11;
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("maya"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(663, 21, 376, 0));
        world.Until(() => Walker.State == EActorState.ActorStateSwim && !SceneSwitchController.Instance.IsRunning);
        walker.Tap(KeyCode.G);
        // The script yields an empty string while no tip is open or ready, so polling may start
        // before the tip appears.
        world.Until(() => Eval<string>("local tips = Z.UIMgr.open.tips return tips and tips.isReady and tips.ui.lab_text.text or ''") == "Swim to the shore first.", 5);
        Assert.False(ZPathFindingMgr.Instance.IsPathFinding);

        world.Show(player, inVillage);
        walker.Pass(1);
        walker.Tap(KeyCode.G);
        // He swam at X 663, so an X below 450 shows that the stone has taken him to the village.
        world.Until(() => Walker.Place.X < 450 && !SceneSwitchController.Instance.IsRunning);
    }
}
