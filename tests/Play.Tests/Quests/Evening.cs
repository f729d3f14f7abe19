extern alias server;

using Engine.Tests;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using Orvex.ZUi;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using static Client.Tests.Views;

namespace Play.Tests.Quests;

/// <summary>The second chapter as somebody plays it, from the elder's first word to the reward.</summary>
/// <param name="stop">Looks round once in each step. Without it nobody sees the picture, and no photo can be taken.</param>
sealed class Evening(LocalWorld world, Player who, Action<string>? stop = null) : Quester(world, who, Quest)
{
    const int Dusk = 2, Wish = 201, FirstTalk = 202, OfTheFox = 401, Swift = 1015, Stew = 1009, Village = 101, Garden = 104;
    const uint Quest = 2, FirstStep = 2001, Steps = 5;

    static readonly long gardener = EntityUuid.OfEntity(EEntityType.EntNpc, 6, isClient: true);

    readonly Fishing.Fisherman fisherman = new(world);

    /// <summary>Whoever does not care for the scene sees only its end.</summary>
    protected override KeyCode GoOn => CutsceneManager.Instance.IsRunning(Dusk) ? KeyCode.Escape : KeyCode.F;

    public void Play()
    {
        // Keys of screens count only with a HUD.
        Scripts.Run("if not Z.UIMgr.open.character then Z.UIMgr:Open('character') end");
        walker.GoTo(396, 445.5f);
        TalkTo(elder, Wish);
        var (swift, stew) = (Count(Swift), Count(Stew));
        for (var step = 0u; step < Steps; step++)
        {
            Until(() => Step == FirstStep + step);
            if (step == 1)
                CatchSupper();
            TalkTo(elder, FirstTalk + (int)step, goesOn: step == 0);
            if (step == 0)
                RideToTheBeach();
            else if (step == 2)
                AskTheGardener();
            else if (step == 3)
                SowFlowers();
            else if (step == Steps - 1)
                TakePhoto();
        }
        Until(() => IsFinished);
        Assert.Equal((swift + 3, stew + 2), (Count(Swift), Count(Stew)));
    }

    /// <summary>And on foot to the pier beside it.</summary>
    void RideToTheBeach()
    {
        Until(() => !Exists("loading"));
        walker.Tap(KeyCode.H);
        Until(() => Exists("mounts/panel/mount_1"));
        UiDriver.Click(Find<ZButton>("mounts/panel/mount_1"));
        Until(() => ZEntityMgr.Instance.PlayerEnt!.GetRideStage() == ERideStage.ERiding);
        walker.Tap(KeyCode.G);
        Arrive();
        Until(() => Step == FirstStep + 1);
        stop?.Invoke("ride");
        walker.Tap(KeyCode.H);
        Until(() => ZEntityMgr.Instance.PlayerEnt is { IsRiding: false } && Walker.State == EActorState.ActorStateDefault);
        Run();
    }

    /// <summary>And back to the elder.</summary>
    void CatchSupper()
    {
        fisherman.TakeRod();
        do
        {
            Until(() => Fishing.Fisherman.Stage == "ready");
            fisherman.Cast();
            fisherman.Strike();
            fisherman.Land();
        }
        while (Fishing.Fisherman.Stage != "caught");
        stop?.Invoke("catch");
        fisherman.Leave();
        Run();
    }

    /// <summary>She has seen the fox, too.</summary>
    void AskTheGardener()
    {
        Run();
        if (stop != null)
            StandBeside(gardener);
        TalkTo(gardener, OfTheFox, () => stop?.Invoke("gardener"));
        Until(() => Step == FirstStep + 3);
        Run();
    }

    /// <summary>The camera of a talk stays on the side where it was before.</summary>
    void StandBeside(long uuid)
    {
        var place = ZEntityMgr.Instance.GetEntity(uuid)!.GetLocalAttrVirtualPos() + new Vector3(1.2f, 0, 0);
        player.Teleport(new(place.X, place.Y, place.Z, 270));
        Until(() => new Vector2(Walker.Place.X - place.X, Walker.Place.Z - place.Z).Length < 0.1f && Walker.State == EActorState.ActorStateDefault && !SceneSwitchController.Instance.IsRunning);
        walker.Look(300, 12);
    }

    /// <summary>Through the gate to the flower bed, and back again.</summary>
    void SowFlowers()
    {
        Run();
        Until(() => IsIn(Garden));
        Until(() => GoalGuideMgr.Instance.Way.Count > 0);
        Run();
        // What somebody else has sown is watered and picked first.
        Until(() =>
        {
            walker.Pass(0.5f);
            walker.Tap(KeyCode.F);
            return Step == FirstStep + 4;
        });
        stop?.Invoke("garden");
        Run();
        Until(() => IsIn(Village));
        Run();
    }

    void TakePhoto()
    {
        if (stop == null)
        {
            Scripts.Run("require('play.photos').Tell()");
            return;
        }
        walker.Tap(KeyCode.P);
        Until(() => Exists("photo/tools/shot"));
        stop("photo");
        UiDriver.Click(Find<ZButton>("photo/tools/shot"));
        Until(() => IsFinished);
        walker.Tap(KeyCode.Escape);
    }

    bool IsIn(int scene) => player.Scene.Id == scene && player.IsInScene && !SceneSwitchController.Instance.IsRunning;
}
