/*
 * Checks what culling lets through and how the result is drawn, both with the same orthographic
 * camera. The first test draws one culled scene with and without instancing and wants identical
 * pixels. The second scatters lights, works out by hand which ones should be chosen, and compares
 * them with the culled list, order included. Both use random numbers with a fixed seed, so every
 * run sees the same scene.
 */
using VeltEngine;

namespace Engine.Tests;

public class VisibilityTests
{
    /// <summary>
    /// Sees 4 units up and down from its axis and from 0.1 to 20 in depth. The light test repeats
    /// these numbers in its own sum, so they must change together.
    /// </summary>
    static Camera Eye()
    {
        var camera = new Scenode("eye").AddComponent<Camera>();
        (camera.Orthographic, camera.OrthoSize, camera.Near, camera.Far) = (true, 4, 0.1f, 20);
        return camera;
    }

    [Fact]
    public void Things_drawn_in_one_go_look_as_drawn_one_by_one() => GpuThread.Run(() =>
    {
        var camera = Eye();
        var material = new Material(Shader.Find("Velt/Unlit")!);
        // Not centred on its origin, so a mirrored or turned thing covers other pixels than a
        // plain one.
        Mesh mesh = Drawn.Quad(-0.5f, -0.5f, 0.3f, 0.3f);
        mesh.RecalculateBounds();
        var random = new Random(1);
        for (var i = 0; i < 60; i++)
        {
            var node = new Scenode("thing", typeof(MeshFilter), typeof(MeshRenderer));
            node.Transform.Position = new Vector3(random.NextSingle() * 8 - 4, random.NextSingle() * 8 - 4, 5 + random.NextSingle());
            // Every third is mirrored, and every fifth shows its back.
            node.Transform.LocalScale = new Vector3(i % 3 == 0 ? -1 : 1, 1, 1);
            node.Transform.Rotation = Quaternion.Euler(0, i % 5 == 0 ? 180 : 0, i * 7);
            node.GetComponent<MeshFilter>()!.SharedMesh = mesh;
            // One mesh and one material for all, so that the things can be drawn together.
            node.GetComponent<MeshRenderer>()!.SharedMaterials = [material];
        }
        var target = Drawn.Target(64, 64);
        Color32[] together = Picture(instancing: true), single = Picture(instancing: false);
        Assert.Equal(single, together);
        // Two empty pictures would be equal too, so a fair part of the 4096 pixels must be
        // covered.
        Assert.InRange(single.Count(pixel => pixel.R > 0), 500, 2000);

        Color32[] Picture(bool instancing)
        {
            Assert.True(camera.TryGetCullingParameters(out var parameters));
            var seen = new RenderContext().Cull(ref parameters);
            var drawing = new DrawingSettings(ShaderTag.Unlit, new SortingSettings(camera) { Flags = SortFlags.StateChanges }) { Instancing = instancing };
            Drawn.Into(target, list =>
            {
                list.SetViewProjection(camera.WorldToCamera, camera.Projection);
                list.DrawRenderers(seen, drawing, new FilteringSettings());
            });
            return Drawn.Pixels(target);
        }
    });

    [Fact]
    public void The_brightest_lights_in_view_count_and_the_sun_before_all()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var camera = Eye();
        var random = new Random(2);
        var lamps = new List<Light>();
        for (var i = 0; i < 300; i++)
        {
            var light = new Scenode("lamp").AddComponent<Light>();
            // Spread over 40 by 40 units round the camera, so many lie behind it or to the side.
            // Every tenth gets no range and counts only if its very centre is in view.
            light.Transform.Position = new Vector3(random.NextSingle() * 40 - 20, 0, random.NextSingle() * 40 - 20);
            (light.Type, light.Range, light.Intensity) = (LightType.Point, i % 10 == 0 ? 0 : 2, random.NextSingle());
            lamps.Add(light);
        }
        // Has no intensity at all and must still come first, because a directional light goes
        // before the others whatever its strength.
        var sun = lamps[200];
        (sun.Type, sun.Intensity) = (LightType.Directional, 0);

        Assert.True(camera.TryGetCullingParameters(out var parameters));
        // Room for the sun and eight lamps, the number taken below.
        parameters.MaxVisibleLights = 9;
        parameters.Options |= CullingOptions.Lighting;
        var seen = new RenderContext().Cull(ref parameters).VisibleLights.Select(light => light.Light).ToArray();

        // A lamp counts if its range reaches into the view, so each border is widened by it. The
        // rest are sorted by intensity over one plus the squared distance: 0.5 at distance 3 gives
        // 0.5 / 10 = 0.05.
        var expected = lamps.Where(light => light != sun && light.Transform.Position is var at && Math.Abs(at.X) < 4 + light.Range && at.Z > 0.1f - light.Range && at.Z < 20 + light.Range)
            .OrderByDescending(light => light.Intensity / (1 + Vector3.Dot(light.Transform.Position, light.Transform.Position))).Take(8);
        Assert.Equal([sun, .. expected], seen);

        // Where there is room for all, those that hardly shine stay out.
        var (near, faint) = (expected.First(), expected.Last());
        // The query above runs anew each time it is read and would now sort differently, so both
        // lamps had to be picked before this change.
        faint.Intensity = 1e-5f;
        // More than the 300 lights there are, so a lamp that is missing now was left out for its
        // faintness and not for want of room.
        parameters.MaxVisibleLights = 1000;
        seen = [.. new RenderContext().Cull(ref parameters).VisibleLights.Select(light => light.Light)];
        Assert.Contains(near, seen);
        Assert.DoesNotContain(faint, seen);
        EngineHost.Stop();
    }
}
