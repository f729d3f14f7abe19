extern alias server;

using Client.Tests;
using Engine.Tests;
using Orvex;
using Orvex.Core;
using Orvex.Utility.Quality;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using static Client.Tests.Views;

namespace Screen.Tests;

/// <summary>The client as players see it.</summary>
public sealed partial class RoadTests : IClassFixture<ShownClient>
{
    [Fact]
    public void Through_all_screens()
    {
        using var world = new LocalWorld();
        // Newcomers are told the keys, once on each device.
        Orvex.Utility.LocalUserDataManager.SetBoolByLua(0, "KEYS_SHOWN", true);
        GameContext.ServerAddr = $"127.0.0.1:{world.Server.GatewayPort}";
        UiDriver.Type("Mia");
        Show("sign_in");
        UiDriver.Key(KeyCode.Return);
        world.StepUntil(() => Exists("character/medal/badge/level") && ZEntityMgr.Instance.PlayerEnt != null && SceneMgr.Instance.SceneId == 101 && !StageMgr.Instance.IsLoading);
        // Grass and clouds never look the same twice.
        var camera = Camera.Main!;
        camera.Enabled = false;
        try
        {
            LookAtScreens(world);
        }
        finally
        {
            camera.Enabled = true;
        }
        UiDriver.Click(Find<ZButton>("settings/box/leave"));
        world.StepUntil(() => Exists("sign_in") && !Exists("character"));
    }

    static void LookAtScreens(LocalWorld world)
    {
        world.StepUntil(() => Exists("minimap/frame/circle/land/picture") && Find<ZRawImage>("minimap/frame/circle/land/picture").Texture?.Width > 1);
        Show("character");

        // Views that were put away look the same when they come again.
        for (var round = 0; round < 2; round++)
        {
            UiDriver.Key(KeyCode.B);
            world.StepUntil(() => Exists("bag/panel/tabs/food"));
            UiDriver.Click(Find<ZButton>("bag/panel/tabs/food"));
            UiDriver.Click(Find<ZLoopGridView>("bag/panel/items").GetItemByItemIndex(2)!);
            Assert.Equal("Dusk berries", Text("bag/panel/name"));
            Show("bag");
            UiDriver.Click(Find<ZButton>("bag/panel/close"));

            UiDriver.Key(KeyCode.Return);
            world.StepUntil(() => Exists("chat/panel/input"));
            UiDriver.Type("<b>Hello");
            UiDriver.Click(Find<ZButton>("chat/panel/send"));
            var lines = Find<ZLoopListView>("chat/panel/lines");
            world.StepUntil(() => lines.ItemTotalCount == 3 + round);
            UiDriver.Click(Find<ZButton>("chat/panel/close"));

            UiDriver.Key(KeyCode.Q);
            world.StepUntil(() => Exists("quick_choice/panel/next"));
            Assert.Equal("Apple", Text("quick_choice/panel/name"));
            UiDriver.Click(Find<ZButton>("quick_choice/panel/next"));
            world.StepUntil(() => Text("quick_choice/panel/name") == "Pear");
            UiDriver.Click(Find<ZButton>("quick_choice/panel/take"));
        }

        UiDriver.Key(KeyCode.Escape);
        world.StepUntil(() => Exists("settings/box/leave"));
        // What the page of the picture says depends on the machine.
        UiDriver.Click(Find<ZButton>("settings/box/pages/sound"));
        Show("settings");
    }

    /// <summary>How much a colour may differ: foam drifts on the lake.</summary>
    const int Calm = 16, Foamy = 32;

    /// <summary>Everything is drawn on the way to the village square, from there on only what the player stops to look at.</summary>
    [Fact]
    public void Through_the_world()
    {
        QualityGradeSetting.QualityGrade = 0;
        using var road = new Road(0.1f, (road, place) =>
        {
            road.Rest();
            // How far the rings round a swimmer have run depends on how long everything took.
            foreach (var effect in VeltObject.FindAll<EffectBinder_Runtime>())
                if (effect.Name.StartsWith("ripples", StringComparison.Ordinal))
                    effect.Scenode.SetActive(false);
            EngineHost.Step(0.1f);
            StoredPicture.CheckRoughly(place, FrameTarget.Texture, place == "lake" ? Foamy : Calm);
            road.IsBlind = place != "village";
        });
        road.Walk();
    }

    /// <summary>Away from what changes under the pointer, and when fades are over.</summary>
    static void Show(string picture)
    {
        UiDriver.MoveTo(default);
        for (var i = 0; i < 10; i++)
            EngineHost.Step(0.05f);
        StoredPicture.Check(picture, FrameTarget.Texture);
    }
}
