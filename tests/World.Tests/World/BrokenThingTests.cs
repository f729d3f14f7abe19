/*
 * Checks which stages of a destructible thing are shown after a change of hit points, and that a
 * reset shows them all again.
 */
using Orvex.ZGame;
using VeltEngine;

namespace World.Tests.World;

public sealed class BrokenThingTests
{
    /// <summary>Three stages, of which the last is there only after a reset.</summary>
    [Theory]
    [InlineData(100, 100, "110")]
    [InlineData(100, 150, "110")]
    [InlineData(100, 60, "100")]
    [InlineData(100, 40, "000")]
    [InlineData(0, 10, "000")]
    public void Things_lose_parts_with_their_hit_points(float most, float now, string expected)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var parts = new[] { new Scenode("1"), new Scenode("2"), new Scenode("3") };
        var thing = new Scenode("thing").AddComponent<SceneObjDestructibleStateCtrl>();
        // Each list begins with a null, which must not keep the control from the part behind it.
        thing.ObjectPool = [.. parts.Select(part => new SceneObjDestructibleStateCtrl.DestructibleObjectList { ObjectList = [null, part] })];
        thing.OnHpChange(most, now);
        // 60 of 100 leaves one part and 40 leaves none. With a most of 0 none is shown either,
        // whatever is left now.
        Assert.Equal(expected, Shown());
        thing.Reset();
        Assert.Equal("111", Shown());
        EngineHost.Stop();

        string Shown() => string.Concat(parts.Select(part => part.ActiveSelf ? '1' : '0'));
    }
}
