using Sonvex;
using VeltEngine;
using World.Tests.Movement;
using World.Tests.Physics;
using ZOrvex.Audio;

namespace World.Tests.Sound;

/// <summary>A sound that fills a square of ten metres.</summary>
[Collection(nameof(Yard))]
public sealed class AreaSoundTests : IDisposable
{
    readonly PlayerYard yard = new();

    public void Dispose() => yard.Dispose();

    [Theory]
    [InlineData(5, 5, 5, 5)]    // inside it goes with the player
    [InlineData(14, 5, 10, 5)]  // outside it waits at the nearest wall
    [InlineData(-3, -4, 0, 0)]
    [InlineData(60, 5, 5, 1)]   // too far away: it stays
    public void It_comes_from_where_the_player_is_nearest(float x, float z, float fromX, float fromZ)
    {
        var area = new Scenode("river");
        area.Transform.Position = new(0, Yard.Ground, 0);
        var emitter = new Scenode("sound").AddComponent<AmbientEmitter>();
        emitter.Transform.SetParent(area.Transform, false);
        emitter.Transform.Position = new(5, Yard.Ground, 1);
        var shape = area.AddComponent<ZCustomShapSonvexAmbient>();
        shape.Positions = [new(0, 0, 0), new(10, 0, 0), new(10, 0, 10), new(0, 0, 10)];
        shape.followSpeed = 10;
        yard.Place(new(x, Yard.Ground, z));
        yard.Go(default, 1.5f, 30);
        Assert.Equal(fromX, emitter.Transform.Position.X, 0.3f);
        Assert.Equal(fromZ, emitter.Transform.Position.Z, 0.3f);
        VeltObject.Destroy(area);
    }
}
