/*
 * Plays through the sign-in screen with several characters and checks which look and which keys
 * each of them gets. Open points the client at a LocalWorld and waits for the screen; Write and
 * Choose fill it in as a player would. GoIn enters the world and returns the server's player,
 * Leave signs out again, and Enter does both. What the screen shows comes from the device, while
 * gender and outfit are read from the server, so the two sides are compared.
 */
extern alias server;

using Engine.Tests;
using Orvex;
using Orvex.Core;
using Orvex.SDK;
using Orvex.ZGame;
using Orvex.ZUi;
using server::Zproto;
using server::VexorServer.World;
using VeltEngine;
using static Client.Tests.ChangingScreenTests;
using static Client.Tests.Views;

namespace Client.Tests;

/// <summary>Several characters share a device.</summary>
[Collection(nameof(RunningGame))]
public sealed class LookTests : IDisposable
{
    /// <summary>
    /// In the list of looks, entry 1 is a man in outfit 1, entry 2 a woman in outfit 2, and entry 3
    /// a man in outfit 2.
    /// </summary>
    const string FeastWoman = "A woman, dressed for a feast", RoadMan = "A man, dressed for the road", FeastMan = "A man, dressed for a feast";

    readonly LocalWorld world = new();

    public void Dispose()
    {
        // Signs out while the server still runs. The address is static and would outlast it.
        world.Dispose();
        GameContext.ServerAddr = "";
    }

    [Fact]
    public void Each_character_comes_back_as_it_was_and_shows_that_with_its_name()
    {
        Open(world);
        Write("Ada");
        Choose(2);
        Assert.Equal((EGender.GenderFemale, 2), Enter("Ada"));
        // The look first, as it lies above the name.
        Choose(1);
        Write("Ben");
        Assert.Equal((EGender.GenderMale, 1), Enter("Ben"));

        Assert.Equal(RoadMan, Shown);
        Write("Ada");
        Assert.Equal(FeastWoman, Shown);
        // Somebody else's Ada.
        ZLogin.SendEventToLua("ON_LOGIN", 0, "", "somebody", "", 0, 0, 0, 0, null);
        // The name is still Ada, but this account has none, so the look of Ben, who went in last,
        // is shown.
        Assert.Equal(RoadMan, Shown);
        ZLogin.SendEventToLua("ON_LOGIN", 0, "", "player1", "", 0, 0, 0, 0, null);
        Assert.Equal(FeastWoman, Shown);
        Assert.Equal((EGender.GenderFemale, 2), Enter("Ada"));

        // Played on another device until now.
        world.Server.PlayerOf("player1", "Dora").Dress(EGender.GenderMale, 2);
        Write("Dora");
        // No look was chosen for Dora on this device, so the one the server has must stay. The
        // screen has learnt it when she comes back.
        Assert.Equal((EGender.GenderMale, 2), Enter("Dora"));
        Assert.Equal(FeastMan, Shown);

        Write("Ada");
        Choose(3);
        Assert.Equal((EGender.GenderMale, 2), Enter("Ada"));
        Write("Ben");
        Assert.Equal(RoadMan, Shown);
        Write("Cleo");
        // A new name gets the look of the last one to go in, here Ada's, and not Ben's, which was
        // on the screen just before.
        Assert.Equal(FeastMan, Shown);

        using var other = new LocalWorld();
        Open(other);
        Write("Ben");
        // Looks are kept for each server, so this Ben is a new name as well.
        Assert.Equal(FeastMan, Shown);
    }

    /// <summary>Played on another device meanwhile.</summary>
    [Fact]
    public void A_chosen_look_is_told_once_however_often_the_connection_breaks()
    {
        Open(world);
        Write("Ada");
        Choose(2);
        var player = GoIn("Ada");
        // Differs from the look chosen above. If the client told its choice again on connecting,
        // the woman in outfit 2 would be back.
        player.Dress(EGender.GenderMale, 1);
        player.Gateway!.Close();
        // The loss has to be seen first, or the old connection would pass for the new one.
        world.StepUntil(() => player.Gateway == null);
        world.StepUntil(() => player.Gateway != null);
        Assert.Equal((EGender.GenderMale, 1), (player.Data.CharBase.Gender, player.Outfit));
    }

    [Fact]
    public void Buttons_name_the_keys_of_the_character_that_has_just_come()
    {
        Open(world);
        Write("Ada");
        GoIn("Ada");
        Bind(world, KeyCode.U);
        Leave();
        Write("Ben");
        GoIn("Ben");
        Assert.Equal("E", Key);
        Leave();
        Write("Ada");
        GoIn("Ada");
        Assert.Equal("U", Key);
        // The running game is shared, so Ada's key is put back for the tests that follow.
        Bind(world, KeyCode.E);
    }

    static string Shown => Text("sign_in/box/look/caption");

    static void Open(LocalWorld world)
    {
        GameContext.ServerAddr = $"127.0.0.1:{world.Server.GatewayPort}";
        world.StepUntil(() => Exists("sign_in/box/enter"));
    }

    static void Write(string name)
    {
        UiDriver.Click(Find<ZSdftInputField>("sign_in/box/name"));
        // Selects the old name, so that typing replaces it.
        UiDriver.Key(KeyCode.A, KeyCode.LeftControl);
        UiDriver.Type(name);
    }

    static void Choose(int look)
    {
        var looks = Find<ZSdftDropdown>("sign_in/box/look");
        UiDriver.Click(looks);
        var choices = new List<ZToggle>();
        // The choices are looked up once the click has opened the list. Inactive toggles are left
        // out, as they would shift the index.
        looks.GetComponentsInChildren(false, choices);
        UiDriver.Click(choices[look]);
    }

    /// <summary>Into the world and back.</summary>
    (EGender, int) Enter(string name)
    {
        var player = GoIn(name);
        Leave();
        return (player.Data.CharBase.Gender, player.Outfit);
    }

    Player GoIn(string name)
    {
        UiDriver.Click(Find<ZButton>("sign_in/box/enter"));
        // The scene, the player's entity and the screen come at different times, and a test needs
        // all three.
        world.StepUntil(() => Exists("character/medal/badge/level") && ZEntityMgr.Instance.PlayerEnt != null && !SceneSwitchController.Instance.IsRunning);
        return world.Server.Players.Single(player => player.Name == name);
    }

    void Leave()
    {
        world.SignOut();
        world.StepUntil(() => Exists("sign_in/box/enter"));
    }
}
