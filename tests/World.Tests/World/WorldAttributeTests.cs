/*
 * Checks how attributes of the scene reach those who ask for them: the weather by the player's
 * dimension, and scripts through watchers. The constructor and Dispose set up and take down the
 * shared ZWorld around each test. Watchers are told of changes in CheckAttrChanged, not when a
 * value is set.
 */
using Data.Tests;
using Halvor.Rendering;
using Orvex.ZGame;
using World.Tests.Attributes;
using Zproto;

namespace World.Tests;

/// <summary>What the server says of the scene.</summary>
public sealed class WorldAttributeTests : IDisposable
{
    readonly Scene scene = new();

    public WorldAttributeTests() => ZWorld.Instance.Init();

    public void Dispose()
    {
        ZWorld.Instance.UnInit();
        scene.Dispose();
    }

    [Theory]
    [InlineData(0, 4)]
    [InlineData(2, 6)]
    [InlineData(3, 0)]
    public void Each_dimension_of_a_scene_has_its_weather(int dimension, int weather)
    {
        Scene.Add<PlayerEnt>(EEntityType.EntChar, 1, 5, (EAttrType.AttrLayer, dimension));
        ZWorld.Instance.OnWatcherCreate();
        Assert.Equal((false, 0), FarshoreEnvRecordCom.GetSceneWeatherInfo!());
        // Dimensions 0 and 2 find 4 and 6, the first and last of the three weathers. Dimension 3
        // has no entry and falls back to 0.
        ZWorld.Instance.ParseAttrProto(Records.Of((EAttrType.AttrSceneWeather, [0x0A, 3, 4, 5, 6]), (EAttrType.AttrSceneDayNightSwitch, [1])));
        Assert.Equal((true, weather), FarshoreEnvRecordCom.GetSceneWeatherInfo!());
    }

    [Fact]
    public void Scripts_hear_of_changes_until_they_give_their_token_back()
    {
        var world = ZWorld.Instance;
        var heard = new List<string>();
        uint[] watched = [ZAttrCreator.ToIndex(EAttrType.AttrSceneDayNightSwitch), ZAttrCreator.ToIndex(EAttrLocalType.EVisualLayer)];
        world.OnWatcherCreate();
        var errors = LoggedErrors.During(() =>
        {
            // This one throws whenever it is called. The error is logged, and the watchers behind
            // it must still be heard.
            world.BindWorldLuaAttrWatcher(watched, () => throw new TimeoutException());
            var first = world.BindWorldLuaAttrWatcher(watched, () => heard.Add("first"));
            world.BindWorldLuaAttrWatcher([watched[1]], () => heard.Add("second"));
            // Binding calls the watcher once right away, before anything has changed.
            Assert.Equal(["first", "second"], heard);

            world.ParseAttrProto(Records.Of((EAttrType.AttrSceneDayNightSwitch, [1])));
            world.CheckAttrChanged();
            world.SetWorldAttr(EAttrLocalType.EVisualLayer, 3);
            world.CheckAttrChanged();
            world.CheckAttrChanged();
            // The day and night switch is watched by the first alone, the visual layer by both.
            // The last check finds nothing new and calls nobody.
            Assert.Equal(["first", "second", "first", "first", "second"], heard);

            Assert.True(world.UnbindWorldLuaAttrWater(first));
            // A token works once; giving it back again is refused.
            Assert.False(world.UnbindWorldLuaAttrWater(first));
            world.SetWorldAttr(EAttrLocalType.EVisualLayer, 4);
            world.CheckAttrChanged();
            Assert.Equal("second", string.Join(' ', heard[5..]));
        });
        // The thrower was called on binding, for each of the two changes, and for the one after
        // the first watcher had gone.
        Assert.Equal(4, errors.Count());
    }
}
