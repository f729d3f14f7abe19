/*
 * Opens the large and the round map in the running client and compares them with a local world.
 * The tests check where marks are drawn, what clicks, drags and the wheel do, how the map follows
 * a change of land, whether fog covers what is not found, and whether running to a gate ends
 * before it. Each begins by waiting until the server has the player in a scene and the client has
 * finished switching. Objects are found by their path in the UI, and as pictures and marks load
 * over several frames, each step waits for its result before the next. The map is closed at the
 * end, since the client is shared.
 */
extern alias server;

using Data.Tests;
using Engine.Tests;
using Halvor;
using Orvex;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using Zproto;
using static Client.Tests.Views;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class MapTests(RunningGame game)
{
    const int Village = 101, Pass = 102, Bay = 103, Garden = 104, IntoGarden = 501;

    /// <summary>Metres that a pixel of the drawn maps shows, and how far they reach beyond the land.</summary>
    const float MetresPerPixel = 0.8f, Margin = 51.2f;

    /// <summary>Of either land, wherever the player is.</summary>
    [Fact]
    public void Marks_lie_on_the_map_where_their_places_are_drawn()
    {
        // The client's own start has to have succeeded, or the waits below would fail with less
        // telling messages.
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        CallLuaBridge.OpenUI("map");
        // The window exists before its picture is loaded, so both are awaited.
        world.StepUntil(() => Exists("map/frame/picture") && Find<ZRawImage>("map/frame/picture").Texture != null);
        var (map, picture) = (Find<EnlargedMiniMap>("map"), Find<ZRawImage>("map/frame/picture"));
        // The widths are those of the textures: 2048 pixels of 0.8 m are 1638.4 m, which is 1536 m
        // of land with 51.2 m on both sides; 1408 pixels give 1024 m likewise. Village comes twice
        // to test the way back as well.
        foreach (var (land, width) in new[] { (Village, 2048), (Pass, 1408), (Village, 2048) })
        {
            map.SwitchSceneMap(land);
            // The old picture may stay until the new one is loaded; its width tells them apart.
            // The region data arrives separately.
            world.StepUntil(() => picture.Texture is { } texture && texture.Width == width && MiniMapManager.Instance.RegionDataDict.GetValueOrDefault(land) != null);
            foreach (var zoom in new[] { 1, 1.7f, 6 })
            {
                map.LuaUpdateWhenSlide(zoom);
                var size = picture.RectTransform.SizeDelta;
                // Width and height must grow alike, or marks would drift along one axis.
                Assert.Equal(picture.Texture!.Height * size.X / width, size.Y, 0.1f);
                foreach (var place in new[] { new Vector3(0, 0, 0), new(400, 47, 434), new(1010, 0, 1000) })
                {
                    // GetMapPos counts from the middle of the picture; half the size added makes
                    // it count from the lower left corner, as drawn does. The second value is the
                    // screen size of one texture pixel.
                    var (at, perPixel) = (map.GetMapPos(place.X, place.Y, place.Z) + size / 2, size.X / width);
                    // A place at X 400 lies at (400 + 51.2) / 0.8 = 564 pixels; on a picture shown
                    // at half its texture's size that becomes 282.
                    var drawn = new Vector2(place.X + Margin, place.Z + Margin) / MetresPerPixel * perPixel;
                    Assert.True((at - drawn).Length < 2, $"{place} lies at {at} instead of {drawn} in land {land} at zoom {zoom}");
                }
            }
        }
        CallLuaBridge.CloseUI("map");
        world.StepUntil(() => !Exists("map"));
    }

    [Fact]
    public void An_open_map_follows_the_player_into_another_land()
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        CallLuaBridge.OpenUI("map");
        world.StepUntil(() => Exists("map/frame/picture") && Find<ZRawImage>("map/frame/picture").Texture?.Width == 2048);
        // WayStone fills this list anew at each call, so the conditions call it before they look
        // at the count.
        var marks = new List<MapFlag>();
        // The places are marked: what is found now comes in beside them.
        world.StepUntil(() => WayStone(12) == null && marks.Count > 0);
        world.Show(player, 12);
        world.StepUntil(() => WayStone(12) != null);
        player.Order(Pass);
        // The map stayed open during the change, so its picture and marks have to be exchanged
        // without it being opened again.
        world.StepUntil(() => SceneMgr.Instance.SceneId == Pass && !SceneSwitchController.Instance.IsRunning && Find<ZRawImage>("map/frame/picture").Texture?.Width == 1408 && WayStone(13) != null);
        var (map, stone) = (Find<EnlargedMiniMap>("map"), WayStone(13)!);
        Assert.Equal(map.GetMapPos(stone.WorldPos.X, 0, stone.WorldPos.Z), stone.UIPos);
        // The list still holds what the last call of WayStone found. Marks 11 and 12 belong to the
        // land he has left.
        Assert.DoesNotContain(marks, mark => mark.Id is 11 or 12);
        CallLuaBridge.CloseUI("map");
        world.StepUntil(() => !Exists("map"));

        MapFlag? WayStone(int id)
        {
            Find<RectTransform>("map/frame/picture/marks").GetComponentsInChildren(false, marks);
            return marks.Find(mark => mark.Id == id);
        }
    }

    /// <summary>One click, and a choice of all that lies there.</summary>
    [Fact]
    public void A_click_on_the_map_lists_what_lies_under_the_pointer()
    {
        const string places = "map/panel/places", marks = "map/frame/picture/marks";
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        world.Show(player, 11, 12);
        CallLuaBridge.OpenUI("map");
        // Waits until each mark has a position and the list has as many rows as there are marks;
        // before that the counts below would compare unfinished states.
        world.StepUntil(() => Exists(marks) && Flags() is { Count: > 5 } shown && shown.All(flag => flag.UIPos != default) && shown.Count == Find<ZLoopListView>(places).ItemTotalCount);
        var (all, wayStone) = (Flags(), Flags().First(flag => flag.Id == 12));
        // What lies within 28 units of the clicked mark is expected in the list.
        var near = all.Where(flag => (flag.UIPos - wayStone.UIPos).Length <= 28).ToList();
        Click(wayStone.UIPos);
        // With the place itself.
        world.StepUntil(() => Find<ZLoopListView>(places).ItemTotalCount == near.Count + 1);
        Assert.True(Find<ZButton>("map/panel/travel").Interactable);
        // Otherwise the shorter list could not be told from the full one.
        Assert.True(near.Count < all.Count);
        // One unit above the lower edge, in the middle: positions count from the centre, so the
        // edge lies at minus half the height. No mark is hit there, so the list shows all of them
        // again, and there is nothing to travel to.
        Click(new(0, -Find<RectTransform>("map/frame/picture").SizeDelta.Y / 2 + 1));
        world.StepUntil(() => Find<ZLoopListView>(places).ItemTotalCount == all.Count + 1);
        Assert.False(Find<ZButton>("map/panel/travel").Interactable);
        CallLuaBridge.CloseUI("map");
        world.StepUntil(() => !Exists("map"));

        List<MapFlag> Flags()
        {
            var flags = new List<MapFlag>();
            Find<RectTransform>(marks).GetComponentsInChildren(false, flags);
            return flags;
        }

        // Takes a position on the picture, turns it into a screen point and hands the click
        // straight to the listener, without moving a pointer.
        void Click(Vector2 place)
        {
            var at = Find<RectTransform>("map/frame/picture").TransformPoint(new(place.X, place.Y, 0));
            Find<ZEventTriggerListener>("map/frame").OnPointerClick(new(null) { Position = ZTransformUtility.WorldToScreenPoint(at, true, null) });
        }
    }

    [Fact]
    public void A_drag_moves_the_map_and_an_unsteady_click_still_chooses_a_place()
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        OpenMap(world);
        // The run button can be pressed once a place is chosen, and so tells a click from a drag.
        var (picture, run) = (Find<RectTransform>("map/frame/picture"), Find<ZButton>("map/panel/run"));
        UiDriver.MoveTo(UiDriver.MiddleOf(picture));
        // The picture is enlarged before it is dragged.
        UiDriver.Wheel(0, 3);
        var before = picture.AnchoredPosition;
        UiDriver.Drag(new(120, 0));
        Assert.True(picture.AnchoredPosition.X > before.X + 50);
        Assert.False(run.Interactable);
        // About 3.6 units of movement must still count as a click, where the 120 before were a
        // drag.
        UiDriver.Drag(new(3, 2));
        Assert.True(run.Interactable);
        CloseMap(world);
    }

    [Fact]
    public void The_wheel_brings_nearer_what_lies_under_the_pointer()
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        OpenMap(world);
        var picture = Find<RectTransform>("map/frame/picture");
        // Away from the middle, because zooming around the centre would keep the middle in place
        // too and prove nothing.
        var pointer = UiDriver.MiddleOf(picture) + new Vector2(160, -90);
        UiDriver.MoveTo(pointer);
        var (under, size) = (Under(), picture.SizeDelta.X);
        foreach (var notches in new[] { 3, 2, -1 })
        {
            UiDriver.Wheel(0, notches);
            new Walker(world).Pass(0.1f);
            // Compared with the size at the start in each round: after 3, 2 and -1 notches four
            // remain, still more than half as large again.
            Assert.True(picture.SizeDelta.X > 1.5f * size);
            // The tolerance is a share of the width: 0.002 of a picture 2000 wide are 4 units.
            Assert.InRange((Under() - under).Length, 0, 0.002f);
        }
        CloseMap(world);

        // As a share of the picture.
        Vector2 Under()
        {
            // Divided by the width, the point no longer depends on the zoom, and values before and
            // after can be compared.
            ZTransformUtility.ScreenPointToLocalPointInRectangle(picture, pointer, out var at, null);
            return at / picture.SizeDelta.X;
        }
    }

    /// <summary>They lie beside the arches that lead away from there.</summary>
    [Theory]
    [InlineData(Village, 850, 26.5f, 500, 1010004)]
    [InlineData(Pass, 212, 211.5f, 180, 1020001)]
    [InlineData(Bay, 335, 29, 262, 1030003)]
    [InlineData(Pass, 212, 211.5f, 180, 1010004)]
    [InlineData(Village, 850, 26.5f, 500, 1020001)]
    [InlineData(Village, 640, 21, 365, 1030003)]
    public void Who_runs_to_a_gate_stays_before_it(int from, float x, float y, float z, int area)
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld { Frame = 1 / 30f };
        // The land is the area's number without its last four digits: 1020001 / 10000 gives 102,
        // the Pass.
        var (player, walker, land) = (world.SignIn("ada"), new Walker(world), area / 10000);
        Settle();
        // Signing in leads to the Village, so he is sent on for the other lands alone.
        if (from != Village)
            player.Order(from);
        world.StepUntil(() => player.Scene.Id == from);
        Settle();
        player.Teleport(new(x, y, z, 0));
        // Height is left out, since he may still settle on the ground after the teleport.
        world.Until(() => new Vector2(Walker.Place.X - x, Walker.Place.Z - z).Length < 1);
        Settle();
        OpenMap(world);
        // A gate in another land is chosen in two steps: the button shows the lands as marks with
        // the land's number as id, and a click on one opens its map.
        if (from != land)
        {
            UiDriver.Click(Find<ZButton>("map/panel/other"));
            Click(land);
        }
        Click(area);
        UiDriver.Click(Find<ZButton>("map/panel/run"));

        var place = SceneAreaTableBase.Rows[area].NamePosition.ToVector3();
        // Takes down each change of land on the way, so that a detour, or a run through the gate
        // and back, shows up in the comparison below.
        var lands = new List<int> { from };
        world.Until(() =>
        {
            if (lands[^1] != player.Scene.Id)
                lands.Add(player.Scene.Id);
            // Being near is not enough; the path finding must have ended too.
            return player.Scene.Id == land && (Walker.Place - place).Length < 1.5f && !ZPathFindingMgr.Instance.IsPathFinding;
        }, 60);
        // Three more seconds would reveal that he slides on through the gate after arriving.
        walker.Pass(3);
        Assert.Equal(from == land ? [land] : [from, land], lands);
        Assert.Equal(land, player.Scene.Id);

        // Beyond the loaded scene, the character has to stand in his default state before he gets
        // an order.
        void Settle() => world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);

        void Click(long id)
        {
            var marks = new List<MapFlag>();
            // Marks are created before they are placed, so one still at the default position is
            // not clicked yet.
            world.StepUntil(() =>
            {
                Find<RectTransform>("map/frame/picture/marks").GetComponentsInChildren(false, marks);
                return marks.Any(mark => mark.Id == id && mark.UIPos != default);
            });
            walker.Pass(0.1f);
            // The list holds what the last check above found.
            UiDriver.MoveTo(UiDriver.MiddleOf(marks.Find(mark => mark.Id == id)!));
            UiDriver.Press();
            UiDriver.Release();
        }
    }

    [Theory]
    [InlineData(Village, 0)]
    [InlineData(Garden, IntoGarden)]
    public void What_nobody_has_found_lies_in_fog(int land, int transfer)
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Signing in may already have led to the wanted land; an order is given just for another
        // one.
        if (player.Scene.Id != land)
            player.Order(land, transfer);
        world.StepUntil(() => player.Scene.Id == land && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var isBare = false;
        // Set before the map opens, so that its first frames count as well. Once a loaded, visible
        // picture was seen without its fog, isBare stays true, even if the fog follows a frame
        // later.
        world.OnFrame = () => isBare |= Exists("map/frame/picture") && Find<ZRawImage>("map/frame/picture") is { Enabled: true, Texture: not null } picture
            && picture.Renderer.GetInheritedAlpha() > 0 && !Find<ZRawImage>("map/frame/picture/fog").Enabled;
        OpenMap(world);
        Assert.Equal((true, false), (Find<ZRawImage>("map/frame/picture/fog").Enabled, isBare));
        CloseMap(world);
    }

    [Fact]
    public void Rooms_have_no_map_and_show_all_lands()
    {
        const int rooms = 105, intoRooms = 503;
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Order(rooms, intoRooms);
        world.StepUntil(() => player.Scene.Id == rooms && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Opening a map without a picture must not log errors either, so the opening itself runs
        // inside the check.
        Assert.Empty(LoggedErrors.During(() =>
        {
            OpenMap(world);
            world.Until(() => Find<ZLoopListView>("map/panel/places").ItemTotalCount == 3);
        }));
        CloseMap(world);
    }

    /// <summary>In either land, and whoever must not get lost waits at the rim.</summary>
    [Fact]
    public void The_round_map_shows_all_marks_in_their_places()
    {
        Assert.Equal(VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        world.Show(player, 11, 12, 13);
        CallLuaBridge.OpenUI("minimap");
        // Marks fills this list at each call; the loops below use what the last call in the wait
        // left.
        var marks = new List<MapFlag>();
        foreach (var (land, wayStone, width) in new[] { (Village, 11, 2048), (Pass, 13, 1408) })
        {
            LuaAsyncBridge.ClientReqSwitchSceneByTransfer(land, wayStone);
            world.StepUntil(() => SceneMgr.Instance.SceneId == land && !SceneSwitchController.Instance.IsRunning && Exists("minimap/frame/circle/land/picture/marks")
                && Find<ZRawImage>("minimap/frame/circle/land/picture").Texture?.Width == width
                && Marks().Any(IsPlace));
            // Twenty frames of 0.02 s give the marks 0.4 s to settle.
            for (var i = 0; i < 20; i++)
                EngineHost.Step(0.02f);
            var (map, picture) = (Find<MiniMap>("minimap"), Find<RectTransform>("minimap/frame/circle/land/picture"));
            var perPixel = picture.SizeDelta.X / width;
            foreach (var mark in marks.Where(IsPlace))
            {
                // The same reckoning as on the large map, but counted from the middle of the
                // picture, as UIPos is.
                var drawn = new Vector2(mark.WorldPos.X + Margin, mark.WorldPos.Z + Margin) / MetresPerPixel * perPixel - picture.SizeDelta / 2;
                Assert.True((mark.UIPos - drawn).Length < 2, $"{mark.WorldPos} lies at {mark.UIPos} instead of {drawn} in land {land}");
            }

            // Moved 400 and 300 m, this mark lies 500 m off, far outside the circle, and being
            // limited to the border it has to wait at the rim.
            var far = marks.First(IsPlace);
            far.IsBorderLimit = true;
            map.UpdateMapFlagWorldPos((int)far.MapFlagType, far.Id, far.WorldPos + new Vector3(400, 0, 300));
            for (var i = 0; i < 10; i++)
                EngineHost.Step(0.02f);
            // The picture moves beneath the circle, so its own offset is added to get the distance
            // from the circle's middle.
            var fromMiddle = far.UIPos + picture.AnchoredPosition;
            Assert.Equal(116, fromMiddle.Length, 0.5f);
            // The mark was moved towards positive X and Z, so the rim must show it to the upper
            // right.
            Assert.True(fromMiddle.X > 0 && fromMiddle.Y > 0);
        }
        CallLuaBridge.CloseUI("minimap");
        world.StepUntil(() => !Exists("minimap"));

        List<MapFlag> Marks()
        {
            Find<RectTransform>("minimap/frame/circle/land/picture/marks").GetComponentsInChildren(false, marks);
            return marks;
        }

        // Leaves out marks of entities, and those that lie outside the round map and have no true
        // position there.
        static bool IsPlace(MapFlag mark) => mark is { MapFlagType: MapFlagTypeEnum.NotEntity, IsOutMiniMap: false };
    }

    static void OpenMap(LocalWorld world)
    {
        CallLuaBridge.OpenUI("map");
        world.StepUntil(() => Exists("map/frame/picture") && Find<ZRawImage>("map/frame/picture").Texture != null);
        // Its rows and marks find their places.
        new Walker(world).Pass(0.2f);
    }

    static void CloseMap(LocalWorld world)
    {
        // Closing takes frames; without the wait the next test could still find this map.
        CallLuaBridge.CloseUI("map");
        world.StepUntil(() => !Exists("map"));
    }
}
