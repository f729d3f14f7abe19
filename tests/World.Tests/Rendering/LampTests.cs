/*
 * Checks how MultiLightManager takes lamps over from the engine and hands their data to shaders.
 * Lamp makes a lamp and marks it dirty, Told runs one update into a command list, executes it and
 * returns its text, and the tests then read the shader globals which that execution set. The
 * manager is a shared instance, so the constructor initialises it after the engine has started and
 * Dispose undoes both in reverse order.
 */
using Halvor.Rendering;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public sealed class LampTests : IDisposable
{
    static readonly int count = Shader.PropertyId("g_MultiLightCount"), places = Shader.PropertyId("g_AddLightDirectionsMobile"), staticFades = Shader.PropertyId("g_staticLightAttenuations"),
        area = Shader.PropertyId("g_lightAreaTex");

    readonly Camera eye;
    readonly MultiLightManager lamps = MultiLightManager.Instance;

    public LampTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        eye = new Scenode("eye").AddComponent<Camera>();
        lamps.Init();
    }

    public void Dispose()
    {
        // Lamps_of_the_world_shine_into_no_room_of_its_own has already called UnInit by now, so
        // UnInit must bear a second call.
        lamps.UnInit();
        EngineHost.Stop();
    }

    static Scenode Lamp(float z)
    {
        var lamp = new Scenode("lamp", typeof(Light), typeof(MultiLight));
        lamp.Transform.Position = new Vector3(0, 0, z);
        lamp.GetComponent<MultiLight>()!.MarkDirty();
        return lamp;
    }

    /// <summary>The first vector of a list.</summary>
    static Vector4 First(int id) => Shader.Globals.GetMatrix(id).GetColumn(0);

    /// <summary>What shaders are told of this frame.</summary>
    string Told(bool byView = false)
    {
        Assert.True(eye.TryGetCullingParameters(out var view));
        var list = CommandList.Get();
        if (byView)
            lamps.UpdateClusterLight(list, eye, view);
        else
            lamps.UpdateDynamicLight(list, eye, view);
        Graphics.Execute(list);
        // The text is taken before the list goes back to the pool. It is empty when the update
        // recorded no commands, which is how the tests see that nothing was sent.
        var told = list.Dump();
        CommandList.Return(list);
        return told;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Shaders_are_told_only_of_what_has_changed(bool byView)
    {
        Scenode near = Lamp(10), far = Lamp(20);
        Assert.NotEmpty(Told(byView));
        Assert.Equal(2, Shader.Globals.GetInt(count));
        Assert.Empty(Told(byView));

        near.Transform.Position = new Vector3(1, 0, 10);
        // A move by itself goes unnoticed: no watcher is attached yet and nobody has called
        // MarkDirty. With the watcher added below, an engine step is enough to have the new place
        // sent.
        Assert.Empty(Told(byView));
        near.AddComponent<MultiLightWatcher>();
        EngineHost.Step(0.01f);
        Assert.NotEmpty(Told(byView));
        Assert.Equal(1, First(places).X);
        EngineHost.Step(0.01f);
        Assert.Empty(Told(byView));

        near.SetActive(false);
        Assert.NotEmpty(Told(byView));
        // The remaining lamp moves up into the first column, so Z is now 20 where the nearer lamp
        // stood before.
        Assert.Equal((1, 20), (Shader.Globals.GetInt(count), First(places).Z));
        // It is the engine's again, which leaves the other alone.
        Assert.True(near.GetComponent<Light>()!.Enabled);
        Assert.False(far.GetComponent<Light>()!.Enabled);
    }

    [Fact]
    public void A_lamp_that_is_carried_lights_where_it_stands()
    {
        var lamp = Lamp(30);
        lamp.AddComponent<MultiLightWatcher>();
        Told();
        Assert.Equal((1, 0), (At(30), At(90)));
        lamp.Transform.Position = new Vector3(0, 0, 90);
        EngineHost.Step(0.01f);
        Told();
        Assert.Equal((0, 1), (At(30), At(90)));

        // The first lamp of the place's cell.
        int At(float z) => ((Texture2D)Shader.GetGlobalTexture(area)!).GetPixels<byte>()[(LightAreaTex.Side / 2 + (int)(z * LightAreaTex.Side / lamps.SceneSize)) * LightAreaTex.Side * 4 + LightAreaTex.Side / 2 * 4];
    }

    [Fact]
    public void Lamps_of_the_world_shine_into_no_room_of_its_own()
    {
        var lamp = Lamp(10).GetComponent<Light>()!;
        // Where the engine looks after lamps, as without a graphics card.
        lamps.UnInit();
        Assert.Equal(-1, lamp.CullingMask);
        // The mask follows the layer at once, without an engine step: 0 lights nothing, -1 lights
        // all layers.
        lamps.CurLightLayer = MultiLightLayer.VirtualScene;
        Assert.Equal(0, lamp.CullingMask);
        lamps.CurLightLayer = MultiLightLayer.CommonScene;
        Assert.Equal(-1, lamp.CullingMask);
        VeltObject.Destroy(lamp.Scenode);
    }

    [Fact]
    public void A_lamp_that_goes_out_and_on_again_shines_once()
    {
        var lamp = Lamp(10).GetComponent<Light>()!;
        Lamp(20);
        Told();
        foreach (var (brightness, shining) in new[] { (0, 1), (1, 2) })
        {
            // With a duration of 0, a single Update reaches the target. At brightness 0 the count
            // falls to 1, at brightness 1 it is 2 again, and the Light itself must stay disabled
            // both times, or the engine would light the scene with it as well.
            var change = new LightAnimEventMgr.LightAniParam { AniDuration = 0, TargetIntensity = brightness, TargetRange = lamp.Range };
            change.Start(lamp);
            change.Update();
            Told();
            Assert.Equal((shining, false), (Shader.Globals.GetInt(count), lamp.Enabled));
        }
    }

    [Theory]
    [InlineData(250, 1)]
    [InlineData(150, 0.75f)]
    [InlineData(20, 0.5f)]
    public void Large_lamps_leave_the_light_to_others_nearby(float away, float share)
    {
        var lamp = new Scenode("lamp", typeof(Light), typeof(StaticLight));
        lamp.Transform.Position = new Vector3(away, 0);
        var list = CommandList.Get();
        lamps.UpdateStaticLight(list, eye);
        Graphics.Execute(list);
        CommandList.Return(list);
        Assert.Equal(share, First(staticFades).Z, 4);
        Assert.Equal(0, lamp.GetComponent<Light>()!.CullingMask);
        VeltObject.Destroy(lamp);
    }

    /// <summary>
    /// Steps are 4 deep while 64 of them suffice: a depth of 150 needs 38, which fit into a square
    /// of 7 by 7. A depth of 1024 would need 256, so the step grows to 16, and 64 steps fill 8 by
    /// 8.
    /// </summary>
    [Theory]
    [InlineData(150, 4, 7)]
    [InlineData(6.4f, 4, 2)]
    [InlineData(1024, 16, 8)]
    public void The_distance_is_cut_into_steps(float depth, float step, int side) => Assert.Equal((step, side), MultiLightPass.StepsOf(depth, 4, 64));
}
