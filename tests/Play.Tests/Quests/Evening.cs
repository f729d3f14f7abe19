extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Play.Tests.Quests;

/// <summary>The second chapter as somebody plays it, from the elder's first word to the reward.</summary>
sealed class Evening(LocalWorld world, Player who) : Quester(world, who, Quest)
{
    const int Dusk = 2, Wish = 201, FirstTalk = 202, OfTheFox = 401, Coins = 1036, Stew = 1009, Stag = 301, Village = 101, Garden = 104;
    const uint Quest = 2, FirstStep = 2001, Steps = 5;

    static readonly long gardener = EntityUuid.OfEntity(EEntityType.EntNpc, 6, isClient: true);

    readonly Fishing.Fisherman fisherman = new(world);

    /// <summary>Whoever does not care for the scene sees only its end.</summary>
    protected override KeyCode GoOn => CutsceneManager.Instance.IsRunning(Dusk) ? KeyCode.Escape : KeyCode.F;

    public void Play()
    {
        walker.GoTo(396, 445.5f);
        TalkTo(elder, Wish);
        var (coins, stew) = (Count(Coins), Count(Stew));
        for (var step = 0u; step < Steps; step++)
        {
            Until(() => Step == FirstStep + step);
            TalkTo(elder, FirstTalk + (int)step);
            if (step == 0)
                RideToTheBeach();
            else if (step == 1)
                CatchSupper();
            else if (step == 2)
                AskTheGardener();
            else if (step == 3)
                SowFlowers();
            else if (step == Steps - 1)
                Scripts.Run("require('play.photos').Tell()");
        }
        Until(() => IsFinished);
        Assert.Equal((coins + 80, stew + 2), (Count(Coins), Count(Stew)));
    }

    /// <summary>And back to the elder.</summary>
    void RideToTheBeach()
    {
        Scripts.Run($"require('play.mounts').Call({Stag})");
        Until(() => ZEntityMgr.Instance.PlayerEnt!.GetRideStage() == ERideStage.ERiding);
        walker.Tap(KeyCode.G);
        Arrive();
        Until(() => Step == FirstStep + 1);
        Scripts.Run("require('play.mounts').GetOff()");
        Until(() => ZEntityMgr.Instance.PlayerEnt is { IsRiding: false } && Walker.State == EActorState.ActorStateDefault);
        Run();
    }

    void CatchSupper()
    {
        fisherman.TakeRod(player);
        fisherman.Cast();
        fisherman.Strike();
        fisherman.Land();
        Until(() => Step == FirstStep + 2);
        fisherman.Leave();
        Run();
    }

    /// <summary>She has seen the fox, too.</summary>
    void AskTheGardener()
    {
        Run();
        TalkTo(gardener, OfTheFox);
        Until(() => Step == FirstStep + 3);
        Run();
    }

    /// <summary>Through the gate to the flower bed, and back again.</summary>
    void SowFlowers()
    {
        Run();
        Until(() => IsIn(Garden));
        Run();
        // What somebody else has sown is watered and picked first.
        Until(() =>
        {
            walker.Pass(0.5f);
            walker.Tap(KeyCode.F);
            return Step == FirstStep + 4;
        });
        Run();
        Until(() => IsIn(Village));
        Run();
    }

    bool IsIn(int scene) => player.Scene.Id == scene && player.IsInScene && !SceneSwitchController.Instance.IsRunning;
}
