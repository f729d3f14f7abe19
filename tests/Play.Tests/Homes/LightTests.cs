/*
 * Checks that paint and light chosen in the home_light panel reach both the server's record of the
 * home and what the client renders. Each test starts a LocalWorld, lets an Estate sign in and
 * begin furnishing, and drives the panel through Lua. World.Until then runs until the rendered
 * materials, the ambient light vector or the day state follow. Server data is read through
 * estate.House, drawn results through the helpers at the end. The panel exists only between Begin
 * and End, so its calls must lie between them.
 */
extern alias server;

using Halvor.Rendering;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using Orvex.ZUi;
using VeltEngine;
using Peer = server::Zproto;

namespace Play.Tests.Homes;

[Collection(nameof(RunningGame))]
public sealed class LightTests
{
    /// <summary>
    /// Walls and Floor are keys of MaterialInfos, Sage and DarkOak material ids, and Partition an
    /// item id.
    /// </summary>
    const int Walls = 102, Floor = 101, Partition = 520, Sage = 532, DarkOak = 534;

    [Fact]
    public void Rooms_are_lit_and_painted()
    {
        using var world = new LocalWorld();
        var estate = new Estate(world, "nina", Estate.Rooms);
        estate.Begin();
        var panel = "local light = Z.UIMgr.open.home_light ";
        world.Until(() => Scripts.Eval<bool>(panel + "return light ~= nil and light.isReady"));
        var before = PaintOf("wall0");

        // What is chosen is painted alone.
        var partition = estate.House.Add(Partition, 103, 10, 100);
        world.Until(() => Estate.Pieces is [{ Model.Loaded: true }]);
        // With a piece picked, Paint(2) goes to that piece's MaterialInfo, so the decoration of
        // the rooms must still be empty below.
        Scripts.Run($"Z.UIMgr.open.home_editor:Pick({partition.Uuid}) {panel} light:Paint(2)");
        world.Until(() => partition.MaterialInfo?.MaterialId == Sage);
        var board = ((ModelGoComp)Estate.Pieces[0].Model!.ModelGoComp!).UGo!.GetComponentInChildren<Renderer>()!;
        var color = Shader.PropertyId("_BaseColor");
        world.Until(() => board.SharedMaterial!.GetColor(color) is { } sage && sage.G > sage.R);
        Assert.Empty(estate.House.Decoration.MaterialInfos);
        Estate.Do("Leave");
        // With nothing picked, the same Paint(2) covers the walls and Paint(4) the floor. Sorted
        // by key, that gives (101, 534) and then (102, 532).
        Scripts.Run(panel + "light:Paint(2) light:Paint(4)");
        world.Until(() => estate.House.Decoration.MaterialInfos.Count == 2);
        world.Until(() => PaintOf("ground") != before);
        world.Until(() => PaintOf("wall0") != before);
        Assert.Equal([(Floor, DarkOak), (Walls, Sage)], estate.House.Decoration.MaterialInfos.Select(one => (one.Key, one.Value.MaterialId)).Order());

        // A preview is the player's own.
        Scripts.Run(panel + "light:Dim(1500)");
        Assert.Equal(1.5f, Light.W);
        Assert.Null(estate.House.Decoration.LamplightInfo);
        Scripts.Run(panel + "light:Tint(4)");
        world.Until(() => estate.House.Decoration.LamplightInfo is { LamplightLevel: 1500, Mode: 1, LamplightColor.X: 212 });
        Assert.True(Light.Z > Light.X);
        estate.End();
        Assert.False(Scripts.Eval<bool>("return Z.UIMgr.open.home_light ~= nil"));

        // The character's screen has light of its own.
        var chosen = Light;
        Scripts.Run("Z.UIMgr:Open('figure')");
        world.Until(() => ZUnrealSceneMgr.Instance.IsUnrealSceneState);
        Assert.Equal(default, Light);
        Scripts.Run("Z.UIMgr:Close('figure')");
        world.Until(() => !ZUnrealSceneMgr.Instance.IsUnrealSceneState);
        Assert.Equal(chosen, Light);
    }

    [Fact]
    public void A_garden_has_a_time_of_day_of_its_own()
    {
        // At noon.
        using var world = new LocalWorld(new() { Clock = new SteppedClock(new(2027, 1, 1, 0, 24, 0, TimeSpan.Zero)) });
        var estate = new Estate(world, "nina");
        world.Until(() => IsDay);
        estate.Begin();
        world.Until(() => Scripts.Eval<bool>("local light = Z.UIMgr.open.home_light return light ~= nil and light.isReady"));
        Scripts.Run("Z.UIMgr.open.home_light:Choose(4)");
        world.Until(() => !IsDay);
        estate.End();
        // Elsewhere it is still noon; whoever comes back finds the garden as it was left.
        estate.Owner.Order(101, 502);
        world.Until(() => estate.Owner.Scene.Id == 101 && estate.Owner.IsInScene && IsDay);
        estate.Owner.Order(Estate.Garden, 501);
        world.Until(() => estate.Owner.Scene.Id == Estate.Garden && estate.Owner.IsInScene && !IsDay);
        // Goes straight to the server without the panel, so the client has to follow a change it
        // did not make itself. Id 3 brings day back, whereas id 2 is refused with an error code.
        estate.House.Decorate(estate.Owner, new() { LamplightInfo = new() { DayNightId = 3 } });
        world.Until(() => IsDay);
        Assert.NotEqual(Peer.EErrorCode.ErrSuccess, estate.House.Decorate(estate.Owner, new() { LamplightInfo = new() { DayNightId = 2 } }));
    }

    /// <summary>Colour and strength, as it is drawn.</summary>
    static Vector4 Light => Shader.GetGlobalVector(Shader.PropertyId("qjx_VolumeAmbientColor"));

    /// <summary>
    /// Also false while there is no environment instance.
    /// </summary>
    static bool IsDay => FarshoreEnvInterface.instance?.IsDaytime() == true;

    /// <summary>A wall, or the ground.</summary>
    static Material PaintOf(string name) =>
        VeltObject.FindAll<HouseRenderComponent>().Single(part => part.Scenode.Name == name).GetComponentInChildren<Renderer>()!.SharedMaterial!;
}
