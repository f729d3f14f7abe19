/*
 * Interrupts a fight with a fish by a change of scene, a closed connection or death, and checks
 * that nothing of it remains. Fisherman brings the player to the fight, the switch causes the
 * loss, and common waits then cover all three cases: stage, float, rod, sword and input mode on
 * the client, and the bag on the server.
 */
extern alias server;

using Client.Tests;
using Orvex;
using Orvex.ZGame;
using Orvex.ZInput;
using Zproto;

namespace Play.Tests.Fishing;

/// <summary>With a fish on the line.</summary>
[Collection(nameof(RunningGame))]
public sealed class LostFightTests
{
    /// <summary>
    /// The id of the scene he is sent to.
    /// </summary>
    const int Pass = 102;

    [Theory]
    [InlineData("scene")]
    [InlineData("connection")]
    [InlineData("life")]
    public void Whoever_loses_it_has_neither_fish_nor_line(string what)
    {
        // Declared before the world, so it is disposed after it and is there while the world
        // closes.
        using var panel = new ReconnectPanel(insists: true);
        using var world = new LocalWorld();
        var (player, fisherman) = (world.SignIn("maya"), new Fisherman(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        fisherman.TakeRod(player);
        fisherman.Cast();
        fisherman.Strike();
        // The sword is hidden during fishing; seen here first, its return below means something.
        Assert.Equal(0, SwordAlpha);
        var bag = player.Data.ItemPackage.Clone();
        switch (what)
        {
            case "scene":
                player.Order(Pass);
                world.StepUntil(() => player.Scene.Id == Pass && player.IsInScene);
                break;
            case "connection":
                player.Forget();
                world.Server.WorldLinks.Single().Close();
                break;
            default:
                player.Suffer(player, new(0, player.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
                // Waits for death itself, as the checks below would also accept the moment before
                // it.
                world.Until(() => Walker.State == EActorState.ActorStateDead);
                break;
        }
        world.Until(() => Fisherman.Stage == "" && Walker.State != EActorState.ActorStateFishing && !SceneSwitchController.Instance.IsRunning
            && !ZEntityMgr.Instance.CollectionDict.Values.Any(one => one.BaseId is 41002 or 41003));
        // The pattern covers both null and an empty name, and the sword must be fully visible as
        // well.
        world.Until(() => SwordAlpha == 1 && Walker.Character.Model!.GetAttr<string>(EAttrModelType.EModelCMountFishingRod) is null or "");
        Assert.Equal(EInputMode.Player, ZInputMapModeMgr.Instance.GamePlayDefaultMode);
        Assert.Equal(bag, player.Data.ItemPackage);
    }

    static float SwordAlpha => ZModelHelper.GetAlpha(Walker.Character.Model, EModelRenderMask.Weapon, false);
}
