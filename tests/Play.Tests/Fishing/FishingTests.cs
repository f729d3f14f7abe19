/*
 * Tests fishing from both ends. Most tests play it through Fisherman's keys and compare the
 * client's stage, models and sounds with the player's bag on the server. Others call the server's
 * player or an Angler directly, to check the order and timing of stages that the client would
 * normally report. Each test gets a new world with one player who has arrived; many use OnFrame to
 * look or to interfere while Fisherman is waiting.
 */
extern alias server;

using Client.Tests;
using Orvex;
using Orvex.ZGame;
using server::VexorServer.Fishing;
using VeltEngine;
using Zproto;

namespace Play.Tests.Fishing;

[Collection(nameof(RunningGame))]
public sealed class FishingTests : IDisposable
{
    /// <summary>
    /// The order matters: the tests report these one by one, and the server refuses Hit right after
    /// a cast.
    /// </summary>
    static readonly FishingStage[] untilFight =
        [FishingStage.Casting, FishingStage.CastingWait, FishingStage.BiteHook, FishingStage.WaitHarvesting, FishingStage.Hit, FishingStage.PullUp];

    readonly LocalWorld world = new();
    readonly server::VexorServer.World.Player player;
    readonly Fisherman fisherman;

    public FishingTests()
    {
        player = world.SignIn("maya");
        fisherman = new(world);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_fish_is_caught_and_shown_and_lies_in_the_bag()
    {
        fisherman.TakeRod(player);
        Assert.Equal("tmplets/fishing_rod", Held(EAttrModelType.EModelCMountFishingRod));
        fisherman.Cast();
        fisherman.Strike();
        // Both are read during the fight, before the catch can change the bag.
        var (fish, before) = (Fisherman.Hooked, CountOf(Fisherman.Hooked));
        fisherman.Land();
        Assert.Equal("caught", Fisherman.Stage);
        Assert.NotEqual("", Held(EAttrModelType.EModelCMountFishingFish));
        world.Until(() => CountOf(fish) == before + 1);
        world.Until(() => Fisherman.Stage == "ready" && Held(EAttrModelType.EModelCMountFishingFish) == "");
        // Counted again once the showing is over, since its end must not give the fish a second
        // time.
        Assert.Equal(before + 1, CountOf(fish));

        fisherman.Leave();
        Assert.Equal("", Held(EAttrModelType.EModelCMountFishingRod));
        world.Until(() => Fisherman.IsOffered);
        // His feet find slopes again.
        Assert.Equal((int)EAnimIKType.EMove, Walker.Character.Model!.GetAttr<int>(EAttrModelType.EModelAnimIKType));
    }

    /// <summary>His blow comes when the server has him fish already.</summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.3f)]
    public void Who_wants_to_fight_on_the_way_to_his_place_fishes_first(float wait)
    {
        var walker = new Walker(world);
        Scripts.Run("Z.UIMgr:Open('character')");
        fisherman.GoToPier(player);
        walker.Press(wait, KeyCode.F, KeyCode.J, KeyCode.Mouse0);
        world.Until(() => Fisherman.IsReady, 10);
        walker.Pass(2);
        walker.Press(0.1f, KeyCode.J);
        fisherman.Cast();
        fisherman.Leave();
        walker.Press(0.1f, KeyCode.Mouse0);
        // Client and server each have their own type of this name, so both sides are compared,
        // each with its own.
        Assert.Equal((EActorState.ActorStateSkill, server::Zproto.EActorState.ActorStateSkill), (Walker.State, player.State));
        Scripts.Run("Z.UIMgr:CloseAll()");
    }

    [Fact]
    public void The_camera_stays_with_who_takes_the_rod()
    {
        var farthest = 0f;
        // Measured in each frame, because a camera that strays and returns would look right at the
        // end.
        world.OnFrame = () =>
        {
            if (Walker.State == EActorState.ActorStateFishing)
                farthest = Math.Max(farthest, (CameraManager.Instance.MainCamTrans!.Position - Walker.Place).Length);
        };
        fisherman.TakeRod(player);
        world.Until(() => !CameraManager.Instance.Brain!.IsBlending);
        // The lower bound also fails if no fishing frame was measured, as farthest would still be
        // 0.
        Assert.InRange(farthest, 1, 8);
    }

    /// <summary>The float lies metres away.</summary>
    [Fact]
    public void Who_looks_away_hears_what_the_fish_does()
    {
        fisherman.TakeRod(player);
        var ears = new Ears { Reach = 12 };
        world.OnFrame = () => ears.Listen(ZEntityMgr.Instance.PlayerEnt);
        fisherman.Cast();
        // The float falls into the water, long before anything nibbles.
        world.Until(() => ears.Heard.Contains("Fish_Cast") && ears.Heard.Contains("Fish_Float"), 1);
        Assert.DoesNotContain("Fish_Bite", ears.Take());
        fisherman.Strike();
        // Intersect keeps the order of what was heard and drops repeats, so this asks for the bite
        // before the strike and ignores other sounds.
        Assert.Equal(["Fish_Bite", "Fish_Strike"], ears.Heard.Intersect(["Fish_Bite", "Fish_Strike"]));
        fisherman.Land();
        Assert.Equal(["Fish_Reel", "Player_Splash"], ears.Heard.Intersect(["Fish_Reel", "Player_Splash"]));
    }

    [Fact]
    public void Who_pulls_all_the_time_breaks_the_line_and_casts_again()
    {
        fisherman.TakeRod(player);
        fisherman.Cast();
        fisherman.Strike();
        // A copy, because the live package would be compared with itself.
        var bag = player.Data.ItemPackage.Clone();
        // Never letting go is what breaks the line; Land avoids it by releasing at 75.
        fisherman.Hold(true);
        world.Until(() => Fisherman.Stage == "lost");
        fisherman.Hold(false);
        world.Until(() => Fisherman.Stage == "ready" && !IsFloatThere());
        Assert.Equal(bag, player.Data.ItemPackage);
        fisherman.Cast();
        world.Until(IsFloatThere);

        // Struck down in the middle of it.
        player.Teleport(player.Scene.Born);
        // Moving him to the scene's Born must end the fishing and take the float away, though the
        // line was out.
        world.Until(() => Fisherman.Stage == "" && Walker.State == EActorState.ActorStateDefault && !IsFloatThere());
    }

    /// <summary>The key was pressed while it still led the rod.</summary>
    [Fact]
    public void Who_holds_a_direction_as_he_stops_walks_away()
    {
        fisherman.TakeRod(player);
        var place = Walker.Place;
        // Pushed before he leaves and released only after he has walked, so no new key press comes
        // once he is free. The walk has to come from the key that is already down.
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.S, 0, 0));
        fisherman.Leave();
        world.Until(() => (Walker.Place - place).Length > 1);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.S, 0, 0));
    }

    /// <summary>The server has not heard of it yet when something ends the fishing.</summary>
    [Theory]
    [InlineData("connection")]
    [InlineData("life")]
    [InlineData("place")]
    public void A_fish_that_has_landed_is_kept_once_whatever_comes_next(string loss)
    {
        using var panel = new ReconnectPanel(insists: true);
        fisherman.TakeRod(player);
        fisherman.Cast();
        fisherman.Strike();
        var (fish, before, isLost) = (Fisherman.Hooked, CountOf(Fisherman.Hooked), false);
        // Runs inside the waiting of Land and strikes on the first frame that shows "caught". The
        // flag keeps it from striking again while that stage lasts.
        world.OnFrame = () =>
        {
            if (isLost || Fisherman.Stage != "caught")
                return;
            isLost = true;
            if (loss == "connection")
                world.Server.WorldLinks.Single().Close();
            else if (loss == "life")
                player.Suffer(player, new(0, player.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
            else
                player.Teleport(player.Scene.Born);
        };
        fisherman.Land();
        // Without this the test could pass although nothing had interrupted the catch.
        Assert.True(isLost);
        world.Until(() => CountOf(fish) > before);
        world.Until(() => Fisherman.Stage == "" && Walker.State == EActorState.ActorStateDefault && player.IsPresent);
        // The wait above accepts any increase; this one, after everything has settled, allows
        // exactly one fish.
        Assert.Equal(before + 1, CountOf(fish));
        // The catch is used up, so reporting its end once more gives nothing.
        Assert.False(player.ReachFishingStage(FishingStage.FinishShowStart));
    }

    /// <summary>What a changed client could tell.</summary>
    [Fact]
    public void A_catch_needs_its_stages_and_their_time()
    {
        Assert.False(player.ReachFishingStage(FishingStage.FinishShowStart));
        fisherman.TakeRod(player);
        var bag = player.Data.ItemPackage.Clone();
        Assert.False(player.ReachFishingStage(FishingStage.Casting));
        var bite = player.CastLine()!;
        // Casting again while a bite is pending returns the same object, so asking repeatedly
        // cannot draw a better fish.
        Assert.Same(bite, player.CastLine());
        Assert.False(player.ReachFishingStage(FishingStage.Hit));
        // The check itself moves the fishing on, stage by stage. No frame passes in between, so
        // QteEnd comes too early afterwards.
        Assert.All(untilFight, stage => Assert.True(player.ReachFishingStage(stage)));
        // The last is no defined stage and must be refused like the others.
        FishingStage[] early = [FishingStage.QteEnd, FishingStage.FinishShowStart, (FishingStage)99];
        Assert.All(early, stage => Assert.False(player.ReachFishingStage(stage)));
        Assert.Equal(bag, player.Data.ItemPackage);
    }

    /// <summary>There is room for two.</summary>
    [Fact]
    public void Who_only_stands_there_leaves_his_place_to_others()
    {
        fisherman.TakeRod(player);
        Assert.True(Asks("bob"));
        Assert.False(Asks("ann"));
        // Longer frames let the long waits below pass in fewer steps.
        world.Frame = 0.1f;
        new Walker(world).Pass(60);
        // A cast starts the idle time again. Ann is still refused 110 later, which is 170 after he
        // took the rod, and is let in at 121 after the cast.
        player.CastLine();
        new Walker(world).Pass(110);
        Assert.False(Asks("ann"));
        new Walker(world).Pass(11);
        var place = player.Place;
        Assert.True(Asks("ann"));
        world.Until(() => Fisherman.Stage == "" && Walker.State == EActorState.ActorStateDefault);
        // Losing the place also moves him aside, but not far.
        Assert.InRange(player.Place.DistanceTo(place), 0.5f, 2);

        // Speaks to the server without a client. A success takes the place, so the order of the
        // questions matters: Bob fills the second one before Ann asks.
        bool Asks(string name)
        {
            var other = world.Server.PlayerOf(name);
            other.IsInScene = true;
            other.Teleport(new(650.2f, 21, 369.9f, 70));
            return other.BeginUse(Fisherman.Lake, Fisherman.Fish) == server::Zproto.EErrorCode.ErrSuccess;
        }
    }

    [Fact]
    public void Stages_that_a_bad_line_has_held_back_count_all_at_once()
    {
        var angler = new Angler(551, 0, new(1), _ => false, 0);
        var bite = angler.Cast(0)!;
        // All stages are reported at the one moment when wait and fight are both over, and in
        // their order each is accepted. Lateness does no harm; only being early does.
        Assert.All([.. untilFight, FishingStage.QteEnd, FishingStage.FinishShowStart], stage => Assert.True(angler.Reach(stage, bite.WaitMs + bite.FightMs)));
    }

    static string Held(EAttrModelType what) => Walker.Character.Model!.GetAttr<string>(what) ?? "";

    static bool IsFloatThere() => ZEntityMgr.Instance.CollectionDict.Values.Any(one => one.BaseId is 41002 or 41003);

    /// <summary>
    /// An item that the package does not hold counts as 0, so a first catch can be compared like a
    /// later one.
    /// </summary>
    long CountOf(int item) => player.Data.ItemPackage.Packages[1].Items.TryGetValue(item, out var held) ? held.Count : 0;
}
