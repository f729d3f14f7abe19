/*
 * Sets up one camera at the origin that looks along Z, builds the culling volumes from it and
 * perhaps a lamp, and asks whether a box touches them. The engine is started without a window for
 * each test and stopped after it. As it is shared by the whole process, these tests are in one
 * collection with RegistryTests and do not run beside them.
 */
using Orvex.ZGame;
using VeltEngine;

namespace Crowd.Tests;

/// <summary>Who stands where a camera sees him, or his shadow.</summary>
[Collection(nameof(RegistryTests))]
public sealed class CullingTests : IDisposable
{
    readonly AnimationCullingConfig config;

    public CullingTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        config = new Scenode("camera").AddComponent<AnimationCullingConfig>();
        var camera = config.Scenode.AddComponent<Camera>();
        (camera.FieldOfView, camera.Near, camera.Far, camera.Aspect) = (60, 0.3f, 100, 1);
        config.cullingCameras.Add(camera);
    }

    public void Dispose() => EngineHost.Stop();

    [Theory]
    [InlineData(null, 0, 30, true)]
    [InlineData(null, -40, 30, false)]
    [InlineData(null, -18, 30, true)]                       // with an arm
    [InlineData(null, 0, -5, false)]
    [InlineData(LightType.Directional, -40, 30, true)]      // the sun stands to the left
    [InlineData(LightType.Directional, 40, 30, false)]
    [InlineData(LightType.Directional, -40, -30, false)]
    [InlineData(LightType.Point, -27, 30, true)]            // between a lamp there and the view
    [InlineData(LightType.Point, -40, 30, false)]
    public void Is_found(LightType? lamp, float x, float z, bool isSeen)
    {
        // At a distance of 30 the view of 60 degrees reaches 17.3 to either side. A box centred at
        // -18 is outside but its edge at -17 is not.
        if (lamp is { } type)
        {
            // The lamp stands at -30 and faces right. Sunlight carries a shadow from -40 into view
            // but one from 40 away from it. A point lamp throws the shadow of -27 towards the view
            // and that of -40 away.
            var light = new Scenode("light").AddComponent<Light>();
            (light.Type, light.Range, light.Shadows) = (type, 50, LightShadowMode.Soft);
            (light.Transform.Position, light.Transform.Rotation) = (new(-30, 0, 30), Quaternion.Euler(0, 90, 0));
            config.shadowCastingLights.Add(light);
        }
        var volumes = new AnimationCullingContext();
        volumes.Build(config);
        Assert.Equal(isSeen, volumes.Touches(new(new(x, 0, z), Vector3.One * 2)));
    }

    [Fact]
    public void Nobody_is_where_no_camera_is()
    {
        config.cullingCameras.Clear();
        var volumes = new AnimationCullingContext();
        volumes.Build(config);
        Assert.False(volumes.Touches(new(default, Vector3.One)));
    }
}
