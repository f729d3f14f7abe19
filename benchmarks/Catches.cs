/*
 * Plays whole catches through PlayerFishingSystem and compares them with a small state machine
 * that makes as many changes. The scene supplies the tables, the player and the event subscribers,
 * and the nested classes answer for services of the system with fixed values or do nothing. Stages
 * connects the system, then publishes the enter event, and only then times the fights, each of
 * which sets out from the Ready stage.
 */
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Orvex.ZInput;
using Quilmet.ZRpc;
using Stateless;
using Tiderun;

namespace Benchmarks;

static class Catches
{
    const int Fights = 10_000;

    /// <summary>In the order of a good catch.</summary>
    static readonly EPlayerFishingStage[] stages =
    [
        EPlayerFishingStage.Casting, EPlayerFishingStage.CastingWait, EPlayerFishingStage.BiteHook, EPlayerFishingStage.WaitHarvesting, EPlayerFishingStage.Hit,
        EPlayerFishingStage.Control, EPlayerFishingStage.QteEnd, EPlayerFishingStage.FinishShowStart, EPlayerFishingStage.FinishShowLoop, EPlayerFishingStage.Ready,
    ];

    /// <summary>Each stage ends in the next frame. The peer is a machine that changes as often, with something to do on each side of a change.</summary>
    [Measure("fishing/stages")]
    public static Result Stages()
    {
        // The waiting times are 1 here, and updateStage is given 10 below, so one update is enough
        // to end a wait.
        using var scene = new EntityScene([typeof(Changes)],
            ("GlobalTable", """{ "FemaleModelId": 1, "FishingBuoyDiveTime": 1, "FishingSwitchTime": 1, "FishingMidZone": 40 }"""),
            ("FishingTable", """[{ "FishId": 1, "BuoyRandomTime": [1, 1] }]"""));
        var (player, changes) = (scene.Create<PlayerEnt>(), scene.Get<IChanges>());
        player.PureComponents.Get<PlayerFishingRodComponent>().RodId = 1;
        var system = new PlayerFishingSystem(new Owner(player), new Water(), PlayerInputController.Instance, new FishingAreaService(), new Still(), CameraManager.Instance, new FishingRodService(), null!, changes.Rods, changes.Inputs, changes.Enters, changes.Exits);
        // Nobody hears of it.
        ZRpcCtrl.Install(new(null!, null!));
        // There are not all cameras, and no place to fish from, which they say.
        var errors = Console.Error;
        Console.SetError(TextWriter.Null);
        CameraManager.Instance.Start(Cameras.Rig(), []);
        // The system took its subscribers in the constructor, so this has to come after it, or the
        // event would pass unheard.
        GlobalBroker.GetPublisher<PlayerEnterFishingState>().Publish(new());
        Console.SetError(errors);
        var (entered, left) = (0, 0);
        // Starts in state 9, the index of Ready, so the first change leads to state 0 as a cast
        // leads out of Ready.
        var machine = new StateMachine<int, int>(stages.Length - 1);
        // The remainder leads state 9 back to 0 and closes the ring.
        for (var i = 0; i < stages.Length; i++)
            machine.Configure(i).OnEntry(() => entered++).OnExit(() => left++).Permit(0, (i + 1) % stages.Length);
        return Result.Compare(() =>
        {
            for (var fight = 0; fight < Fights; fight++)
            {
                system.CastingFishingRod(1, 0);
                // Cast, wait, dive.
                for (var i = 0; i < 3; i++)
                    system.updateStage(10);
                // These calls have to keep the order of the stages. The last one brings the player
                // back to Ready, from which the next round casts.
                system.HarvestingFishingRod();
                system.updateStage(10);
                system.FishingQTEEnd();
                system.FishingSuccess(30);
                system.FishingSuccessShowEnd();
            }
            // A fight that got stuck would otherwise be timed as a quick one.
            if (player.PureComponents.Get<PlayerFishingStageComponent>().Stage != EPlayerFishingStage.Ready)
                throw new InvalidOperationException("the last fight goes on");
        }, () =>
        {
            // Ten changes a fight make 100,000, a multiple of ten, so the machine ends where it
            // began and each run is alike.
            for (var change = 0; change < Fights * stages.Length; change++)
                machine.Fire(0);
        }, Fights);
    }

    interface IChanges
    {
        ISubscriber<PureComponentChangedEvent<PlayerFishingRodComponent>> Rods { get; }
        ISubscriber<PureComponentChangedEvent<PlayerFishingInputComponent>> Inputs { get; }
        ISubscriber<PlayerEnterFishingState> Enters { get; }
        ISubscriber<PlayerExitFishingState> Exits { get; }
    }

    /// <summary>
    /// The scene is given this type and fills its constructor, which is how the benchmark gets hold
    /// of the four subscribers.
    /// </summary>
    sealed record Changes(ISubscriber<PureComponentChangedEvent<PlayerFishingRodComponent>> Rods, ISubscriber<PureComponentChangedEvent<PlayerFishingInputComponent>> Inputs,
        ISubscriber<PlayerEnterFishingState> Enters, ISubscriber<PlayerExitFishingState> Exits) : IChanges;

    sealed record Owner(PlayerEnt? PlayerEntity) : IPlayerEntityService;

    /// <summary>Of the float only the stages are measured.</summary>
    sealed class Water : IPlayerFishingFloatSystem
    {
        public ZEntity? FloatEntity => null;

        public void CreateFloatEntity(Vector3 pos, Quaternion rot) { }

        public void DestroyFloatEntity() { }

        public void BiteHookFloatShowEffect() { }
    }

    sealed class Still : IVibrateService
    {
        public void VibrateForTime(int duration) { }

        public void StopVibrate() { }
    }
}
