/*
 * Drives the real views by clicks and typing, from the sign-in to the character's screen, and
 * takes the server away on the way. The game is shared by the tests of the collection, while each
 * test makes its own LocalWorld and points the client at it. A lost server is replaced by a second
 * world on the same ports, so the client finds it under the address it already has. What the views
 * show is compared with state read from, or written to, the server's objects.
 */
extern alias server;

using Engine.Tests;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZUi;
using server::VexorServer;
using server::Zproto;
using VeltEngine;
using static Client.Tests.Views;

namespace Client.Tests;

/// <summary>From the start to the character's screen, as a player goes.</summary>
[Collection(nameof(RunningGame))]
public sealed class RoadTests(RunningGame game) : IDisposable
{
    public void Dispose() => GameContext.ServerAddr = "";

    [Fact]
    public void A_name_and_a_click_lead_into_the_world_and_back_after_the_server_was_gone()
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        var world = new LocalWorld();
        // Noted while the server lives, because the next one must listen on the same ports.
        var ports = new ServerOptions { GatewayPort = world.Server.GatewayPort, WorldPort = world.Server.WorldPort };
        GameContext.ServerAddr = $"127.0.0.1:{ports.GatewayPort}";
        world.StepUntil(() => Exists("sign_in/box/enter"));
        // Nobody has been here.
        LocalUserDataManager.SetStringByLua(LocalUserDataManager.LocalUserDataType.Device, "CHARACTER_NAME", "");
        // With the stored name emptied the click must not sign in, but only explain what is
        // missing.
        UiDriver.Click(Find<ZButton>("sign_in/box/enter"));
        Assert.Equal("Every traveller has a name.", Text("sign_in/box/state"));

        // The spaces around the name are dropped: the server is asked for "Mia" below.
        SignIn(" Mia ");
        world.StepUntil(() => Exists("character/medal/badge/level") && ZEntityMgr.Instance.PlayerEnt != null);
        Assert.False(Exists("sign_in"));

        // Written straight into the server's data. The view must follow without any action by the
        // player, and 75 points at level 2 fill the bar to 0.3.
        var mia = world.Server.Players.Single(player => player.Data.CharBase.Name == "Mia");
        (mia.Data.RoleLevel.Level, mia.Data.RoleLevel.CurLevelExp) = (2, 75);
        world.StepUntil(() => Text("character/medal/badge/level") == "2");
        Assert.Equal(0.3f, Find<ZSlicedFilledImage>("character/exp/fill").FillAmount, 3);

        // The server may go only after the scene switch is done. Losses during the switch are the
        // matter of the other test.
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning);
        world.Server.Dispose();
        game.Until(() => Exists("reconnect"));

        // The new server knows nothing of the old one's characters.
        using var next = new LocalWorld(ports);
        // Level 1 tells the new server's character from the old one, which was at level 2, so a
        // view that was merely left standing does not pass.
        next.StepUntil(() => Exists("character/medal/badge/level") && Text("character/medal/badge/level") == "1" && !Exists("reconnect"));

        next.Server.Players.Single(player => player.Session != null).Notify(new WorldNtf.Types.NotifyClientKickOff { ErrCode = EErrorCode.ErrUserNotExist });
        next.StepUntil(() => Exists("sign_in") && !Exists("character"));
        Assert.Equal("The server has ended your visit.", Text("sign_in/box/state"));
    }

    /// <summary>The first moment is that of the server's last word before the way begins, which arrives together with its end.</summary>
    [Theory]
    [InlineData(ESwitchState.ENone)]
    [InlineData(ESwitchState.EReadySwitch)]
    [InlineData(ESwitchState.ESwitching)]
    [InlineData(ESwitchState.ESwitchingLoaded)]
    [InlineData(ESwitchState.EEndSwitch)]
    public void Whenever_the_server_is_lost_on_the_way_in_the_player_arrives_or_signs_in_again(ESwitchState moment)
    {
        // The game is shared, so a switch begun by an earlier test may still be running.
        game.Until(() => !SceneSwitchController.Instance.IsRunning);
        var world = new LocalWorld();
        var ports = new ServerOptions { GatewayPort = world.Server.GatewayPort, WorldPort = world.Server.WorldPort };
        GameContext.ServerAddr = $"127.0.0.1:{ports.GatewayPort}";
        world.StepUntil(() => Exists("sign_in/box/enter"));
        SignIn("Mia");
        // The stages are compared by their order in the enumeration, so a stage that passes
        // between two frames is not missed. The token shows that the server has already let the
        // player in.
        world.StepUntil(() => world.Server.Players.Any(player => player.EnterToken.Length > 0) && StageMgr.Instance.SwitchStage >= moment);
        world.Server.Dispose();
        // No frame runs during the pause, so the server's last messages and the end of the line
        // lie ready together when the client next reads.
        Thread.Sleep(100);

        using var next = new LocalWorld(ports);
        // Two ends are accepted. In scene 101 the new server must have the player in the scene and
        // the character's screen must be up. Anywhere else the sign-in must be open with a button
        // that can be pressed.
        next.StepUntil(() => !SceneSwitchController.Instance.IsRunning && !Exists("reconnect") && (SceneMgr.Instance.SceneId == 101
            ? next.Server.Players.Any(player => player.IsInScene) && Exists("character/medal/badge/level") && ZEntityMgr.Instance.PlayerEnt != null
            : Exists("sign_in/box/enter") && Find<ZButton>("sign_in/box/enter").Interactable && !Exists("character")));
        // Sends the player back to the sign-in whichever end was reached, so that the next row
        // starts from there.
        LuaClient.Instance!.SendEventToLua("KICK_OFF_SERVER", 1);
        next.StepUntil(() => Exists("sign_in") && !Exists("character"));
    }

    /// <summary>
    /// The field is emptied first, as it may already show a name. The click before typing gives it
    /// the focus.
    /// </summary>
    static void SignIn(string name)
    {
        var field = Find<ZSdftInputField>("sign_in/box/name");
        field.text = "";
        UiDriver.Click(field);
        UiDriver.Type(name);
        UiDriver.Click(Find<ZButton>("sign_in/box/enter"));
    }
}
