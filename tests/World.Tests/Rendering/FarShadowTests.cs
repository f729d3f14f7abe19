using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class FarShadowTests
{
    [Fact]
    public void Squares_follow_the_camera_and_are_drawn_once()
    {
        var squares = new ShadowFrustum(0);
        squares.Set(Quaternion.LookRotation(new(0.3f, -1, 0.2f)), 128);

        int DrawAll(bool changed = false)
        {
            var drawn = 0;
            for (; squares.Next(changed) is >= 0 and var slot; drawn++)
                squares.Drawn(slot);
            return drawn;
        }

        squares.Follow(default, 0.1f);
        Assert.Equal(64, DrawAll());
        squares.Follow(new(20, 3, 10), 0.3f);
        Assert.Equal((0, false), (DrawAll(), squares.IsFinished));
        squares.Follow(new(20, 3, 10), 0.3f);
        Assert.True(squares.IsFinished);
        squares.Follow(new(128, 3, 0), 0.1f);
        Assert.InRange(DrawAll(), 8, 15);   // only a new row or column

        // Things that come are drawn where they throw shadows, however high they stand.
        squares.Update(new Bounds(new(0, 500, 0), Vector3.One * 10));
        Assert.InRange(DrawAll(changed: true), 1, 4);
        Assert.Equal(0, DrawAll(changed: true));

        // Squares contain what is in them.
        var place = squares.ToTiles.MultiplyPoint3x4(new(100, 20, -60));
        var (view, projection) = squares.Look(((int)MathF.Floor(place.X) & 7) + ((int)MathF.Floor(place.Y) & 7) * 8, 0);
        var seen = (projection * view).MultiplyPoint3x4(new(100, 20, -60));
        Assert.Equal(place.X - MathF.Floor(place.X), seen.X * 0.5f + 0.5f, 0.001);
        Assert.Equal(place.Y - MathF.Floor(place.Y), seen.Y * 0.5f + 0.5f, 0.001);
        Assert.Equal(place.Z, seen.Z * 0.5f + 0.5f, 0.001);
    }

    [Fact]
    public void Far_walls_throw_shadows_on_the_land() => GpuThread.Run(() =>
    {
        using var village = new Village();
        foreach (var pass in Village.Passes)
            if (pass is ShadowASMPass)
                pass.runtimeActive = true;
        // High over the lake, much farther than the near shadows reach.
        village.PutWall(new(700, 120, 480), 60);
        village.Look(500, 592, 130, 700, 545, 48);
        village.ShowAt(12.5f);
        for (var frame = 0; frame < 200; frame++)
            EngineHost.Step(0.02f);
        var with = Village.Pixels();
        ShadowASMPass.IsRuntimeActive = false;
        EngineHost.Step(0.02f);
        var without = Village.Pixels();
        var darker = with.Zip(without, (a, b) => b.G - a.G > 15 ? 1 : 0).Sum();
        Assert.InRange(darker, 100, 6000);
        Assert.Empty(village.Log);
    });
}
