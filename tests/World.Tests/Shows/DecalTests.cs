/*
 * Drives components that change by time alone, in small fixed steps, and reads the result at
 * chosen moments. The constructor starts the engine and makes the node that a test adds its
 * component to; Dispose stops it.
 */
using QJX.Effect;
using VeltEngine;

namespace World.Tests.Shows;

/// <summary>Marks and things that come and go by themselves.</summary>
public sealed class DecalTests : IDisposable
{
    readonly MeshRenderer renderer;

    public DecalTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        renderer = new Scenode("mark").AddComponent<MeshRenderer>();
    }

    public void Dispose() => EngineHost.Stop();

    static void Pass(float seconds)
    {
        // The small remainder allows for rounding: half a second gives ten steps, and not an
        // eleventh for a leftover fraction.
        for (var left = seconds; left > 1e-4f; left -= 0.05f)
            EngineHost.Step(0.05f);
    }

    /// <summary>
    /// Reads what the component set on the renderer itself, not the value in the material.
    /// </summary>
    float Value(string property)
    {
        var block = new MaterialPropertyBlock();
        renderer.GetPropertyBlock(block);
        return block.GetFloat(Shader.PropertyId(property));
    }

    [Fact]
    public void A_decal_comes_stays_and_goes()
    {
        var decal = renderer.Scenode.AddComponent<FarshoreDecalRun>();
        decal.MaxTime = 2;
        // The seconds add up: the value is read at 1.5, 4, 6.5 and 8.5 seconds, so it rises, holds
        // at 1 and falls back to 0.
        foreach (var (seconds, expected) in ((float, float)[])[(1.5f, 0.5f), (2.5f, 1), (2.5f, 0.5f), (2, 0)])
        {
            Pass(seconds);
            Assert.Equal(expected, Value("_Disslution"), 0.03f);
        }
    }

    [Fact]
    public void What_shrinks_before_it_is_grown_goes_on_from_its_size()
    {
        var thing = renderer.Scenode.AddComponent<CutOutController>();
        Pass(0.5f);
        Assert.Equal(0.5f, thing.Transform.LocalScale.X, 0.06f);
        thing.Finish();
        Pass(0.1f);
        // Shrinking starts from the 0.5 reached so far. Had it started from full size, 0.9 would
        // be left after a tenth of a second.
        Assert.Equal(0.4f, thing.Transform.LocalScale.X, 0.06f);
        Pass(0.6f);
        // A destroyed engine object converts to false, so this checks that the component has
        // removed itself.
        Assert.False(thing);
    }
}
