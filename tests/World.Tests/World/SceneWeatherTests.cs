/*
 * Checks that the scene's weather is read for the dimension in which the player is, and that there
 * is none before the server has told of it.
 */
using Halvor.Rendering;
using Orvex;
using Orvex.ZGame;
using World.Tests.Attributes;
using Zproto;

namespace World.Tests;

public sealed class SceneWeatherTests : IDisposable
{
    readonly Scene scene = new();

    public SceneWeatherTests() => ZWorld.Instance.Init();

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
        // The last three numbers are the weathers of dimensions 0, 1 and 2, so dimension 2 gets 6.
        // Dimension 3 lies past the end and gets 0.
        ZWorld.Instance.ParseAttrProto(Records.Of((EAttrType.AttrSceneWeather, [0x0A, 3, 4, 5, 6]), (EAttrType.AttrSceneDayNightSwitch, [1])));
        Assert.Equal((true, weather), FarshoreEnvRecordCom.GetSceneWeatherInfo!());
    }
}
