/*
 * Leads a player along a fixed route through two scenes and calls the stop delegate at named
 * places on the way. The constructor starts the world on a stepped clock and points the client to
 * its gateway, Walk goes the whole route, and Dispose ends the world and clears the address. The
 * coordinates are absolute and each leg starts where the last one ended, so moving one point
 * changes the path to the next. Arrivals are waited for on both sides, the server's and the
 * client's.
 */
extern alias server;

using Engine.Tests;
using Orvex;
using Orvex.Core;
using Orvex.Streaming;
using Orvex.Streaming.Quarn;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using Zproto;
using static Client.Tests.Views;

namespace Client.Tests;

/// <summary>A visit as players know it: through the village and the lake into another land, by night down from the rocks, and out of the world.</summary>
sealed class Road : IDisposable
{
    const int Village = 101, Pass = 102, LakeAir = 2;
    const float LowestGround = 15;

    /// <summary>A day has 48 minutes.</summary>
    static readonly DateTimeOffset morning = new(2027, 1, 1, 0, 18, 0, TimeSpan.Zero), midnight = new(2027, 1, 1, 0, 48, 0, TimeSpan.Zero);

    /// <summary>
    /// With 48 minutes to a day, minute 18 is nine in the morning (18 / 48 * 24) and minute 48 is
    /// the next midnight.
    /// </summary>
    readonly SteppedClock clock = new(morning);
    readonly LocalWorld world;
    readonly Walker walker;
    readonly Action<Road, string> stop;

    /// <param name="frame">In seconds.</param>
    /// <param name="stop">Looks round where the player has just come.</param>
    public Road(float frame, Action<Road, string> stop)
    {
        world = new(new() { Clock = clock }) { Frame = frame };
        (walker, this.stop) = (new(world), stop);
        // The port is known once the world has been built, so this has to follow it.
        GameContext.ServerAddr = $"127.0.0.1:{world.Server.GatewayPort}";
        LocalUserDataManager.SetBoolByLua(0, "KEYS_SHOWN", true);
    }

    /// <inheritdoc cref="LocalWorld.IsBlind"/>
    public bool IsBlind { set => world.IsBlind = value; }

    public void Walk()
    {
        SignIn("Mia", 0);
        Assert.Equal((EGender.GenderFemale, Village), (Look(), SceneMgr.Instance.SceneId));
        // Checked in every frame, because a fall through the ground between two points could go
        // unnoticed at the next one. While a switch runs, the place may belong to neither scene,
        // so it does not count.
        world.OnFrame = () => Assert.True(SceneSwitchController.Instance.IsRunning || Walker.Place.Y > LowestGround, $"fell to {Walker.Place}");
        StopAt("village", 90);

        walker.GoTo(400, 434);
        StopAt("square", 60);
        // Down to the beach.
        foreach (var (x, z) in new[] { (470, 434), (499, 425), (522, 408), (550, 376), (585, 356), (618, 352), (618, 385), (640, 405) })
            walker.GoTo(x, z);
        walker.GoTo(700, 430, KeyCode.LeftShift);
        Assert.Equal(EActorState.ActorStateSwim, Walker.State);
        StopAt("lake", 60);
        Assert.True(ZEntityHelper.HasClientBuff(Walker.Character, LakeAir));
        foreach (var (x, z) in new[] { (750, 460), (788, 490) })
            walker.GoTo(x, z, KeyCode.LeftShift);
        foreach (var (x, z) in new[] { (800, 492), (820, 494), (830, 494) })
            walker.GoTo(x, z);
        Assert.False(ZEntityHelper.HasClientBuff(Walker.Character, LakeAir));

        GoThroughArch(837, 492, Pass);
        StopAt("pass", 60);
        GoThroughArch(196, 186, Village);

        // Over the water, through the meadows and up behind the rocks.
        walker.Look(110, 8);
        foreach (var (x, z) in new[] { (880, 481), (984, 450), (1072, 418), (1150, 402), (1199, 415), (1245, 434), (1284, 465), (1316, 502), (1333, 538), (1341, 578) })
            walker.GoTo(x, z);
        foreach (var (x, z) in new[] { (1338, 617), (1322, 658), (1300, 689), (1261, 706), (1224, 702), (1185, 672), (1160, 646), (1128, 628), (1092, 621), (1066, 622) })
            walker.GoTo(x, z);
        // The jump is made on the world's clock. The client is told to sync at once and gets a
        // second to follow, so that the ledge is seen by night.
        clock.SkipTo(midnight);
        ZServerTime.Instance.ForceSyncServerTime();
        walker.Pass(1);
        StopAt("ledge", 270);
        walker.GoTo(1046, 622);
        walker.GlideTo(837, 492);
        world.StepUntil(() => Walker.State is EActorState.ActorStateDefault or EActorState.ActorStateSwim);

        // The check above reads the character's place, and there is no character once the player
        // has left the world.
        world.OnFrame = null;
        UiDriver.Key(KeyCode.Escape);
        world.StepUntil(() => Exists("settings/box/leave"));
        UiDriver.Click(Find<ZButton>("settings/box/leave"));
        world.StepUntil(() => Exists("sign_in") && !SceneSwitchController.Instance.IsRunning);
        // A second visit in the same world, with another name and look, shows that the first
        // leaves nothing of itself behind.
        SignIn("Ben", 3);
        Assert.Equal(EGender.GenderMale, Look());
        walker.GoTo(350, 434);
    }

    /// <summary>Until all that belongs there has come and nothing fades any more.</summary>
    public void Rest()
    {
        // Stays set when Rest returns; the stop delegate can change it through the property.
        world.IsBlind = true;
        walker.Pass(1);
        // Both counts are also zero before anything has been asked for, hence the second that
        // passes first.
        world.StepUntil(() => StreamingQuarnSetup.NeedSyncEntityCount == 0 && EntityManager.RawSyncExternalWaitingCount == 0);
        walker.Settle(1);
    }

    public void Dispose()
    {
        world.Dispose();
        GameContext.ServerAddr = "";
    }

    /// <summary>
    /// Needs the sign-in screen to be there or on its way. The look is the index of a choice in the
    /// open list, from 0.
    /// </summary>
    void SignIn(string name, int look)
    {
        world.StepUntil(() => Exists("sign_in/box/enter"));
        var looks = Find<ZSdftDropdown>("sign_in/box/look");
        UiDriver.Click(looks);
        var choices = new List<ZToggle>();
        // The choices are gathered after the click that opens the list, and false leaves inactive
        // toggles out, so that the index counts what is shown.
        looks.GetComponentsInChildren(false, choices);
        UiDriver.Click(choices[look]);
        UiDriver.Click(Find<ZSdftInputField>("sign_in/box/name"));
        UiDriver.Type(name);
        UiDriver.Click(Find<ZButton>("sign_in/box/enter"));
        world.StepUntil(() => world.Server.Players.Any(player => player.Data.CharBase.Name == name && player.IsInScene));
        Arrive();
    }

    /// <summary>
    /// Waits for the new scene's id before Arrive, which would return at once if the switch had not
    /// begun yet.
    /// </summary>
    void GoThroughArch(float x, float z, int scene)
    {
        walker.GoTo(x, z);
        world.StepUntil(() => SceneMgr.Instance.SceneId == scene);
        Arrive();
    }

    void Arrive() => world.StepUntil(() => !SceneSwitchController.Instance.IsRunning);

    /// <summary>
    /// Turns before resting, so that what has to load for the new view is there when the delegate
    /// looks.
    /// </summary>
    void StopAt(string place, float yaw)
    {
        walker.Look(yaw, 8);
        Rest();
        stop(this, place);
    }

    static EGender Look() => (EGender)Walker.Character.GetAttr<int>(EAttrType.AttrGender);
}
