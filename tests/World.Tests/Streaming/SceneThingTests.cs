/*
 * Checks how things of a scene come and go: by the player's position, by an id, and by their
 * height in the picture. The first test sets static values and calls Update itself; the other two
 * start a headless engine, and the last steps it as well.
 */
using Orvex.Core;
using Orvex.Scene.Interactive;
using Orvex.Streaming;
using VeltEngine;

namespace World.Tests.Streaming;

public sealed class SceneThingTests
{
    [Fact]
    public void Places_tell_who_comes_and_goes()
    {
        var places = new SceneInteractiveMgr();
        var told = new List<(int, int, bool)>();
        places.OnStateChanged += (index, sub, isThere) => told.Add((index, sub, isThere));
        places.Setup([new(7, 0, new(0, 10, 0), 4), new(7, 1, new(1, 10, 0), 4)]);
        GlobalParameters.SceneInteractivePosistionValid = true;
        // Each step should cause one change. At 1.5 sideways and 3.9 up the first place is
        // entered, though that is 4.2 in a straight line, so height counts by itself; 4 up is
        // outside.
        foreach (var position in new Vector3[] { new(-1.5f, 13.9f, 0), new(-1.5f, 14, 0), new(2.5f, 10, 0), new(50, 10, 0) })
        {
            GameContext.SceneCenterPos = position;
            places.Update(0);
        }
        GlobalParameters.SceneInteractivePosistionValid = false;
        Assert.Equal([(7, 0, true), (7, 0, false), (7, 1, true), (7, 1, false)], told);
    }

    [Fact]
    public void Things_with_an_id_are_switched_by_it_while_their_scene_is_there()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var door = new Scenode("door").AddComponent<SceneObjectCtrl>();
        door.ObjUuid = 5;
        var root = new Scenode("root");
        root.SetActive(false);
        // Filled while the root is inactive, so the door can't be found by its id until the root
        // wakes. The null entry must be passed over.
        root.AddComponent<SceneObjectCtrlManager>().Ctrls = [door, null];
        Assert.False(SceneObjectCtrlManager.RefreshState(5, false));
        root.SetActive(true);
        Assert.True(SceneObjectCtrlManager.RefreshState(5, false));
        Assert.False(door.Scenode.ActiveSelf);
        root.SetActive(false);
        Assert.False(SceneObjectCtrlManager.RefreshState(5, true));
        EngineHost.Stop();
    }

    [Theory]
    [InlineData(10, 0)]
    [InlineData(40, 1)]
    [InlineData(200, -1)]
    public void A_group_shows_the_level_that_fits_its_height_in_the_picture(float distance, int expected)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var camera = new Scenode("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        // At 90 degrees the picture is twice as high as the distance: 8 / 20 = 0.4 gives level 0,
        // 8 / 80 = 0.1 level 1, and 8 / 400 = 0.02 is under the last limit and shows nothing.
        camera.FieldOfView = 90;
        var levels = Enumerable.Range(0, 2).Select(i => new Scenode($"level {i}").AddComponent<MeshRenderer>()).ToArray();
        var group = new Scenode("tree").AddComponent<LodGroup>();
        (group.Size, group.Levels) = (8, [new() { ScreenHeight = 0.2f, Renderers = [levels[0]] }, new() { ScreenHeight = 0.05f, Renderers = [levels[1]] }]);
        group.Transform.Position = new(0, 0, distance);
        EngineHost.Step(0.02f);
        Assert.Equal([expected == 0, expected == 1], levels.Select(level => level.Enabled));
        // A forced level wins over the height, even at 200, where none was shown.
        group.Force(1);
        EngineHost.Step(0.02f);
        Assert.Equal([false, true], levels.Select(level => level.Enabled));
        EngineHost.Stop();
    }
}
