/*
 * Checks parts of the renderer by their numbers: camera jitter, filter weights, mirror sizes and
 * matrices, blur kernels, shader variants, lamp lists and plants. The arithmetic tests call one
 * calculation directly and compare its result with worked values or bounds. The shader test runs
 * on the graphics thread over the program's own shader folder, while the two plant tests start a
 * headless engine and stop it at their end.
 */
using System.Runtime.CompilerServices;
using Engine.Tests;
using Engine.Tests.Content;
using Halvor.Rendering;
using VeltEngine;

namespace World.Tests.Rendering;

public class EffectTests
{
    /// <summary>
    /// The jitters must stay within half a pixel of the middle, cancel out on average, since a
    /// lasting bias would shift the whole picture, and not repeat within 256 frames.
    /// </summary>
    [Fact]
    public void Cameras_look_from_all_over_their_pixels_but_never_from_beyond()
    {
        var sequence = new TAAHaltonSequence();
        var points = Enumerable.Range(0, 256).Select(_ => ZTaaCameraMatrixPass.JitterOf(sequence.Get(), 1)).ToArray();
        Assert.All(points, point => Assert.InRange(point.Length, 0, 0.5001f));
        Assert.InRange(points.Aggregate(Vector2.Zero, (sum, point) => sum + point).Length / points.Length, 0, 0.01f);
        Assert.Equal(256, points.Distinct().Count());
    }

    [Theory]
    [InlineData(0f, 1f, true, 1f, 0f, 0f)]
    [InlineData(0f, 1f, false, 0.7117f, 0.0721f, 0.0721f)]
    [InlineData(0.4f, 0.6f, false, 0.779f, 0f, 0.2183f)]
    [InlineData(0.02f, float.NaN, false, 1f, 0f, 0f)]
    public void Pixels_count_by_how_near_they_are(float offset, float filter, bool isSharp, float middle, float left, float right)
    {
        var (all, plus) = (new float[9], new float[5]);
        // In plus the middle is at 2, its left neighbour at 1 and its right one at 3. An offset of
        // 0.4 leaves the right pixel 0.6 away and the left one 1.4, so of these two just the right
        // gets a share, 0.2183. A filter of NaN must still give the middle the full weight of 1.
        ZTaaRenderPass.Weigh(new(offset, 0), filter, isSharp, all, plus);
        Assert.Equal([1, 1], (float[])[MathF.Round(all.Sum(), 4), MathF.Round(plus.Sum(), 4)]);
        Assert.Equal(middle, plus[2], 0.001f);
        Assert.Equal((left, right), (MathF.Round(plus[1], 4), MathF.Round(plus[3], 4)));
    }

    /// <summary>
    /// 1080 * 0.9 / 2 gives 486 lines. Undivided it would be 972, which is held to 540. A width of
    /// 856 * 0.9 / 2 = 385.2 comes out as 386.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1, 961, 540)]    // never higher than that
    [InlineData(1920, 1080, 2, 864, 486)]
    [InlineData(856, 480, 2, 386, 216)]
    public void Water_mirrors_a_smaller_picture(int width, int height, int smaller, int expectedWidth, int expectedHeight) =>
        Assert.Equal((expectedWidth, expectedHeight), ZPlanarReflectionsRenderPass.SizeOf(width, height, smaller, 0.9f));

    [Fact]
    public void What_is_mirrored_lies_as_deep_as_it_stood_high()
    {
        // The plane is y = 20, written as its normal and the negated distance. A point at 25
        // stands 5 above it and so lands at 15.
        var mirror = ZPlanarReflectionsRenderPass.ReflectMatrix(new Vector4(0, 1, 0, -20));
        Assert.Equal(new Vector3(3, 15, 7), mirror.MultiplyPoint3x4(new Vector3(3, 25, 7)));
    }

    [Theory]
    [InlineData(0.5f, 0f, 1f)]
    [InlineData(9f, 0f, 1f)]
    [InlineData(9f, 2f, 1f)]       // only the middle is left
    [InlineData(100f, 0.5f, 8f)]
    public void A_blur_neither_darkens_nor_breaks(float radius, float middle, float filter)
    {
        var taps = new Vector2[32];
        var count = GaussianTaps.Compute1DGaussianFilterKernel(taps, radius, middle, filter);
        Assert.InRange(count, 1, 32);
        // Y is a tap's weight. A sum below 1 would darken the picture, one above would brighten
        // it.
        Assert.Equal(1, taps.Take(count).Sum(tap => tap.Y), 0.0001f);
        Assert.All(taps.Take(count), tap => Assert.True(float.IsFinite(tap.X)));
    }

    [Fact]
    public void All_shaders_can_be_drawn_with_any_keyword() => GpuThread.Run(() =>
    {
        using var content = ContentFolder.OfProgram("assets/shaders");
        content.Open();
        foreach (var file in Directory.EnumerateFiles(content.PathOf("assets/shaders"), "*.shader", SearchOption.AllDirectories))
        {
            var source = ShaderReader.Read(Path.GetFileName(file), File.ReadAllText(file));
            var (all, bit) = (0ul, 0);
            var variants = new List<ulong> { 0 };
            foreach (var group in source.Keywords)
            {
                // This takes the group's first bit before the next line moves on, so the last
                // variant has one keyword of each group. Groups of 2 and 3 keywords give the
                // variants 0, 1, 2, 4, 8, 16 and 1 + 4 = 5.
                all |= 1ul << bit;
                variants.AddRange(group.Select(_ => 1ul << bit++));
            }
            foreach (var variant in variants.Append(all).Distinct())
            {
                foreach (var pass in source.Passes)
                    ShaderCompiler.Compile(source, pass, variant);
                foreach (var kernel in source.Kernels)
                    ShaderCompiler.Compile(source, kernel, variant);
            }
        }
        Assert.Empty(content.Log);
    });

    [Fact]
    public void Each_place_keeps_its_four_strongest_lamps()
    {
        var area = new LightAreaTex();
        area.Begin();
        for (var lamp = 1; lamp <= 6; lamp++)
            area.Write(lamp, new MultiLightInfo { xMin = 9, xMax = 13, zMin = 18, zMax = 23, intensity = lamp is 2 or 5 ? 0.1f : lamp });
        // A texel has four bytes, one lamp number in each; lamps 2 and 5 are the weakest and drop
        // out. The numbers are sorted first because their order in the texel does not matter here.
        // Column 14 lies beyond xMax and stays empty.
        Assert.Equal((byte[])[1, 3, 4, 6], area.Texels.Slice((20 * LightAreaTex.Side + 10) * 4, 4).ToArray().Order());
        Assert.Equal((byte[])[0, 0, 0, 0], area.Texels.Slice((20 * LightAreaTex.Side + 14) * 4, 4).ToArray());
    }

    [Fact]
    public void Plants_of_a_scene_that_was_left_take_no_room()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var eye = new Scenode("eye").AddComponent<Camera>();
        var render = new NearPlants();
        var plants = Draw();
        // A new frame has to let go of what the last one added, or the type would still be
        // reachable.
        render.Begin(eye, default, 1, 1);
        GC.Collect();
        Assert.False(plants.TryGetTarget(out _));
        EngineHost.Stop();

        // Kept out of line so that no local of the caller holds the type while the collector runs.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference<ZVegetationType> Draw()
        {
            var type = new ZVegetationType { End = 10, ThinFrom = 5 };
            render.Begin(eye, default, 1, 1);
            render.Add(new(new Bounds(default, Vector3.One), [new(type, [new(eye.Transform.Forward, 0, 1, default)])]));
            return new(type);
        }
    }

    [Fact]
    public void Plants_bend_while_somebody_walks_and_rise_again()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var plants = new Scenode("plants").AddComponent<ZGlobalParamsMono>();
        var force = 0f;
        for (var step = 1; step <= 30; step++)
        {
            plants.UpdateSnakePoint(default, new Vector3(step, 0, 0));
            force = plants.UpdateSnake(0.1f) ?? 0;
        }
        Assert.InRange(force, 1.5f, 2.5f);
        for (var step = 0; step < 100; step++)
            force = plants.UpdateSnake(0.1f) ?? 0;
        // After 10 seconds without a new point the force must be exactly 0; a null from
        // UpdateSnake counts as that too.
        Assert.Equal(0, force);
        EngineHost.Stop();
    }
}
