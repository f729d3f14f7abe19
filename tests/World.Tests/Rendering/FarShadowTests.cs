/*
 * Checks the shadows of far things, which are drawn into square tiles, kept in a cache and looked
 * up through textures. A ShadowFrustum picks squares for a camera and a light, the
 * ShadowTiledCache hands out the tiles still to be drawn, and MarkReady reports one as done;
 * BuildTextures then writes the list by which a place finds its tile. The order is Set,
 * CreateTiles, Next with MarkReady, BuildTextures. Other tests cover the bending of shadows,
 * eviction, the outline of the view and a whole rendered village.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

/// <summary>
/// Tests of one collection do not run side by side, which matters because EngineHost and the pass
/// settings are static.
/// </summary>
[Collection(nameof(Yard))]
public class FarShadowTests
{
    /// <summary>Draws tile after tile until none waits.</summary>
    static int DrawAll(ShadowTiledCache cache, ShadowFrustum squares, bool isNew = true)
    {
        var drawn = 0;
        // Next offers a tile until it is marked ready, so without MarkReady this loop would not
        // end.
        for (; cache.Next(squares, isNew) is { } tile; drawn++)
            tile.MarkReady();
        return drawn;
    }

    [Fact]
    public void Squares_get_finer_near_the_camera_and_are_drawn_once()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var settings = new ShadowASMPass.Setting();
        var cache = new ShadowTiledCache(settings.ASMAtlasSlice);
        ShadowFrustum squares = new(settings, cache), other = new(settings, cache);
        var light = Quaternion.LookRotation(new(0.3f, -1, 0.2f));
        squares.Set(light);
        var camera = new Scenode("eye").AddComponent<Camera>();
        camera.Transform.Position = new(20, 3, 10);

        squares.CreateTiles(camera, other);
        // The largest square comes first, so that a rough shadow is there before the fine ones. It
        // is not marked ready here, so DrawAll counts it as well. Its side of 128 halves with each
        // refinement, which makes 32 at refinement 2.
        var coarse = cache.Next(squares, isNew: true)!;
        Assert.Equal((0, 128f), ((int)coarse.Refinement, coarse.Box.Side));
        Assert.InRange(DrawAll(cache, squares), 15, 60);
        Assert.Contains(cache.Tiles.ToArray(), tile => tile is { IsReady: true, Refinement: 2, Box.Side: 32 });
        squares.CreateTiles(camera, other);
        Assert.Equal(0, DrawAll(cache, squares));
        // Being drawn is not enough: time has to pass in Tick before the new tiles count as faded
        // in.
        Assert.False(cache.IsFadeInFinished(squares));
        cache.Tick(1);
        Assert.True(cache.IsFadeInFinished(squares));

        // Who looks away and back finds the old pictures.
        camera.Transform.Rotation = Quaternion.Euler(0, 180, 0);
        squares.CreateTiles(camera, other);
        Assert.InRange(DrawAll(cache, squares), 10, 60);
        camera.Transform.Rotation = Quaternion.Identity;
        squares.CreateTiles(camera, other);
        // Nothing is drawn because the tiles of the first view were still in the cache, which the
        // hits confirm.
        Assert.Equal(0, DrawAll(cache, squares));
        Assert.InRange(cache.CacheHits, 10u, 60u);

        // Things that come are drawn where they throw shadows, however high they stand.
        cache.UpdateTiles(squares, new Bounds(new(20, 500, 40), Vector3.One * 10));
        // Changed tiles wait in a queue of their own, asked for with isNew false. The new one
        // stays empty.
        Assert.Equal(0, DrawAll(cache, squares));
        Assert.InRange(DrawAll(cache, squares, isNew: false), 1, 12);

        // A tile holds what the list says.
        squares.BuildTextures(0, isPreRender: false);
        Vector3 thing = new(25, 20, 60), place = squares.IndexTexMat.MultiplyPoint3x4(thing);
        // The list has 32 by 32 texels of four halves, with its rows running against Y. A place of
        // (0.5, 0.25) is column 16 and row 31 - 8 = 23, so its texel starts at (23 * 32 + 16) * 4
        // = 3008.
        var texel = squares.IndirectionTexture.GetPixels<Half>().Slice(((31 - (int)(place.Y * 32)) * 32 + (int)(place.X * 32)) * 4, 4);
        var own = squares.LightRotMat.MultiplyPoint3x4(thing);
        // The first value is the tile's index divided by the number of slices, the second its
        // refinement divided by 3.
        var listed = cache.Tiles[(int)((float)texel[0] * settings.ASMAtlasSlice)];
        Assert.True(listed.IsReady && listed.Box.Rect.Contains(own.X, own.Y));
        Assert.Equal(listed.Refinement, (int)((float)texel[1] * 3));
        EngineHost.Stop();
    }

    [Fact]
    public void Squares_for_the_next_sun_are_listed_by_their_fineness_before_they_are_drawn()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var settings = new ShadowASMPass.Setting();
        var cache = new ShadowTiledCache(settings.ASMAtlasSlice);
        ShadowFrustum next = new(settings, cache), other = new(settings, cache);
        next.Set(Quaternion.LookRotation(new(0.3f, -1, 0.2f)));
        var camera = new Scenode("eye").AddComponent<Camera>();
        next.CreateTiles(camera, other);
        // Stops at the first finer tile and leaves it unmarked, so that just the largest squares
        // can be listed.
        while (cache.Next(next, isNew: true) is { Refinement: 0 } largest)
            largest.MarkReady();
        next.BuildTextures(0, isPreRender: true);

        // The level of the finest squares, of half as fine ones, and of places that get the largest only.
        var levels = next.LodClampTexture.GetPixels<byte>().ToArray();
        Assert.Equal<byte>([42, 128, 240], levels.Distinct().Order());
        // Level 0 of the list is for the finest squares and still empty, while level 2 already
        // shows the largest ones.
        Assert.Equal((0, true), (Listed(0), Listed(2) > 0));
        while (cache.Next(next, isNew: true) is { } finer)
            finer.MarkReady();
        next.BuildTextures(0, isPreRender: true);
        // The clamp texture had foretold this: as many texels are listed at level 0 as had the
        // value 42 before those squares were drawn.
        Assert.Equal(levels.Count(level => level == 42), Listed(0));
        EngineHost.Stop();

        int Listed(int level)
        {
            var texels = next.IndirectionTexture.GetPixels<Half>(level);
            var count = 0;
            for (var at = 3; at < texels.Length; at += 4)
                count += texels[at] > (Half)0 ? 1 : 0;
            return count;
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 0.0872f)]
    [InlineData(7, 0.0349f)]    // too far: it stays as it was at 2
    public void Shadows_are_bent_while_the_sun_is_near_its_old_place(float degrees, float expected)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var settings = new ShadowASMPass.Setting();
        var squares = new ShadowFrustum(settings, new(1));
        squares.Set(Quaternion.Identity);
        // Sets a bend of 2 degrees first, so that the refused 7 degrees can be told from no bend
        // at all.
        if (degrees > 5)
            squares.UpdateWarpVector(Quaternion.Euler(0, 2, 0) * Vector3.Forward);
        // The expected values are sines: sin 5° = 0.0872 and sin 2° = 0.0349.
        squares.UpdateWarpVector(Quaternion.Euler(0, degrees, 0) * Vector3.Forward);
        // Against the sun's way, a little less than that.
        Assert.Equal(-expected, squares.ReceiverWarp.X, 0.1f * expected);
        Assert.Equal((0f, squares.ReceiverWarp.X * 55 / 128), (squares.BlockerSearch.Y, squares.BlockerSearch.X));
        Assert.Equal(0.005f, squares.BlockerSearch.Z);
        squares.Reset();
        Assert.Equal(default, squares.BlockerSearch);
        EngineHost.Stop();
    }

    [Fact]
    public void The_finest_and_farthest_tile_makes_room()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var cache = new ShadowTiledCache(2);
        ShadowFrustum squares = new(new(), cache), other = new(new(), cache);
        squares.Set(Quaternion.Identity);
        ShadowQuadTreeNode near = ShadowQuadTreeNode.New(new(0, 0, 32), 2), far = ShadowQuadTreeNode.New(new(64, 0, 32), 2), large = ShadowQuadTreeNode.New(new(0, 0, 128), 0),
            farther = ShadowQuadTreeNode.New(new(96, 0, 32), 2);
        // The cache has room for two tiles, so the third and the fourth node can get one only at
        // another's cost.
        foreach (var node in (ShadowQuadTreeNode[])[near, far, farther, large])
            cache.Allocate(node, squares, other);
        // The large square wins although it comes last, and of the fine ones just the nearest
        // keeps its tile. A node without a tile has null here.
        Assert.Equal((true, false, false, true), (near.Tile is not null, far.Tile is not null, farther.Tile is not null, large.Tile is not null));
        EngineHost.Stop();
    }

    [Fact]
    public void The_view_is_outlined_from_the_sun()
    {
        var hull = new ConvexHull2D();
        hull.Find([new(0, 0), new(1, 0), new(1, 1), new(0, 1), new(0.5f, 0.5f)]);
        // The corners run counterclockwise, and the point in the middle is dropped.
        Assert.Equal([new(1, 0), new(1, 1), new(0, 1), new(0, 0)], hull.Vertices.ToArray());
        hull.Find([new(0, 0), new(4, 0), new(0, 4), new(1, 1), new(0, 2)]);
        Assert.True(hull.Intersects(new(-1, -1, 10)));
        Assert.True(hull.Intersects(new(1, 1, 0.5f)));
        // This box overlaps the triangle's bounds, but its nearest corner has x + y = 6, beyond
        // the slanting edge at 4. Comparing bounds alone would get it wrong.
        Assert.False(hull.Intersects(new(3, 3, 2)));
        Assert.False(hull.Intersects(new(5, 0, 1)));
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
        // Four seconds, so that the squares can be drawn over many frames and fade in.
        for (var frame = 0; frame < 200; frame++)
            EngineHost.Step(0.02f);
        var with = Village.Pixels();
        ShadowASMPass.IsRuntimeActive = false;
        EngineHost.Step(0.02f);
        var without = Village.Pixels();
        // Counts the pixels whose green is more than 15 lower with the far shadows than without
        // them.
        var darker = with.Zip(without, (a, b) => b.G - a.G > 15 ? 1 : 0).Sum();
        Assert.InRange(darker, 100, 6000);

        // Where all begins anew in each frame, none is finished.
        ShadowASMPass.IsRuntimeActive = true;
        var (settings, sun) = (ShadowASMPass.Instance!.ASMSetting, RenderSettings.Sun!);
        var (all, some) = (sun.CullingMask, LayerMask.GetMask("Default"));
        (settings.ASMForceUpdateForDebug, settings.ASMLayerMask) = (true, some);
        for (var frame = 0; frame < 50; frame++)
            EngineHost.Step(0.02f);
        Assert.InRange(Village.Pixels().Zip(without, (a, b) => b.G - a.G > 15 ? 1 : 0).Sum(), 0, 50);
        // The layer mask of the settings must have replaced the sun's own. The first value makes
        // sure that the two differed, or the check would prove nothing.
        Assert.Equal((true, some), (all != some, sun.CullingMask));
        (settings.ASMForceUpdateForDebug, settings.ASMLayerMask) = (false, 0);
        Assert.Empty(village.Log);
    });
}
