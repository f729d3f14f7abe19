/*
 * Checks how shadow maps are drawn and how the slices of a directional light are laid out. The
 * drawing tests render a mesh with the shadow pass of a real shader through Cast, which reads the
 * depth texture back as metres along the light, and they run on the GPU thread because Cast talks
 * to OpenGL directly. The cascade test needs no picture: it runs on a headless host and looks only
 * at the computed matrices and offsets.
 */
using Engine.Tests;
using Engine.Tests.Content;
using Halvor.Rendering;
using Silk.NET.OpenGL;
using VeltContent.Lands;
using VeltEngine;
using World.Tests.Physics;
using Mesh = VeltEngine.Mesh;
using Shader = VeltEngine.Shader;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class CastShadowTests
{
    /// <summary>
    /// Odd, so that one texel lies exactly in the middle: 7 * 15 + 7 = 112 of 225.
    /// </summary>
    const int Side = 15;
    const float Range = 10;

    [Fact]
    public void Things_are_drawn_behind_themselves_into_shadows() => GpuThread.Run(() =>
    {
        using var content = ContentFolder.OfProgram("assets/shaders");
        content.Open();
        // A level square of 8 metres around the origin, as wide as the light's view in Cast.
        var plate = new Mesh();
        plate.SetVertices([new(-4, 0, -4), new(-4, 0, 4), new(4, 0, 4), new(4, 0, -4)]);
        plate.SetNormals([Vector3.Up, Vector3.Up, Vector3.Up, Vector3.Up]);
        plate.SetIndices<int>([0, 1, 2, 0, 2, 3], Topology.Triangles, 0);
        foreach (var name in (string[])["lit", "prop", "furniture", "ground", "creature"])
        {
            var material = new Material(content.Load<Shader>("shaders/scene/" + name)!);
            // Without bias the middle of the plate is at the origin, which Cast puts 5 metres from
            // the start of the light's range. This depth is what the two biased ones are measured
            // against.
            var depth = Middle(default);
            Assert.Equal(Range / 2, depth, 0.01f);
            // Away from the light; and down, as far as that grazes the plate.
            Assert.Equal((name, 1f, 1.73f), (name, MathF.Round(Middle(new(-1, 0)) - depth, 2), MathF.Round(Middle(new(0, -1)) - depth, 2)));

            // Draws the whole map anew for each bias. A light at 30 degrees falls half a metre for
            // each metre of its way, so 1.73 metres more along it mean that the plate sank by
            // 0.87, the cosine of 30 degrees.
            float Middle(Vector4 bias) => Cast(plate, material, 30, bias)[Side / 2 * Side + Side / 2];
        }
        Assert.Empty(content.Log);
    });

    [Fact]
    public void Edges_that_hang_below_the_ground_throw_no_shadow() => GpuThread.Run(() =>
    {
        using var content = ContentFolder.OfProgram("assets/shaders");
        content.Open();
        using var land = new ContentFolder();
        // A picture of one colour gives the same height everywhere, so nothing of the surface
        // itself stands upright.
        land.Add("level.png", ImageCodec.Png(Texture2D.Black));
        var piece = GroundMesh.Piece(new HeightPicture(land.PathOf("level.png"), 0, 1), 0, 0, 8, 4);
        var ground = new Mesh();
        ground.SetVertices(piece.Positions);
        ground.SetNormals(piece.Normals);
        ground.SetIndices<int>(piece.Indices[0], Topology.Triangles, 0);
        var material = new Material(content.Load<Shader>("shaders/scene/ground")!);
        // Shows that the ground is drawn into the map at all. Without this, the check from the
        // horizon would also pass if the pass drew nothing.
        Assert.Contains(Cast(ground, material, 45, default), depth => depth < Range);
        // From the horizon only what stands upright is seen.
        Assert.All(Cast(ground, material, 0, new(-0.1f, -0.1f)), depth => Assert.Equal(Range, depth));
    });

    /// <summary>Metres along the light of what is in the map; all of its range where nothing is.</summary>
    static float[] Cast(Mesh mesh, Material material, float pitch, Vector4 bias)
    {
        var light = new Scenode("sun").AddComponent<Light>();
        (light.Type, light.Transform.Rotation) = (VeltEngine.LightType.Directional, Quaternion.Euler(pitch, 0, 0));
        // A depth map only; no colour is drawn.
        var map = ZShadowUtils.CreateShadowTexture("map", Side, Side, 32, RenderTextureFormat.Depth);
        var list = CommandList.Get();
        list.SetRenderTarget(map);
        // Texels that nothing covers keep the cleared depth of 1, which becomes Range in the
        // result.
        list.Clear(ClearFlag.Depth, default);
        // Has to be in the list before the draw, because the shader takes the bias and the light
        // from these constants.
        ZShadowUtils.SetupShadowCasterConstantBuffer(list, new VisibleLight(light), bias);
        // The view stands half the range behind the origin and looks along the light, so the
        // origin is at depth 5. The scale turns z round, as view space looks along negative z. The
        // projection is orthographic, which makes depth linear: times Range it is metres.
        list.SetViewProjection(Matrix4x4.Scale(new(1, 1, -1)) * Matrix4x4.Trs(light.Transform.Forward * (-Range / 2), light.Transform.Rotation, Vector3.One).Inverse, Matrix4x4.Ortho(-4, 4, -4, 4, 0, Range));
        list.DrawMesh(mesh, Matrix4x4.Identity, material, 0, material.FindPass("Shadow"));
        Graphics.Execute(list);
        CommandList.Return(list);
        var depths = new float[Side * Side];
        // Reads the texture straight from OpenGL, so the list must have been executed and the map
        // not yet released. The size is in bytes: 4 * 225 = 900.
        GraphicsDevice.Gl.GetTextureImage<float>(map.DepthHandle, 0, PixelFormat.DepthComponent, PixelType.Float, sizeof(float) * Side * Side, depths);
        map.Release();
        return Array.ConvertAll(depths, depth => depth * Range);
    }

    /// <summary>
    /// With three cascades the map is 1536 wide, so the slice of index 2 begins at 2/3 and its
    /// middle is at 2/3 + 1/6 = 0.833. When the transform isn't moved into the map, the middle
    /// stays at 0.5.
    /// </summary>
    [Theory]
    [InlineData(1, 0, true, 1, 0)]
    [InlineData(3, 0, true, 1 / 3f, 0)]
    [InlineData(3, 2, true, 1 / 3f, 2 / 3f)]
    [InlineData(3, 2, false, 1, 0)]
    public void Cascades_stand_side_by_side(int cascades, int index, bool moves, float width, float left)
    {
        const int texels = 512;
        EngineHost.Start(new HostOptions { Headless = true });
        var camera = new Scenode("eye").AddComponent<Camera>();
        var light = new Scenode("sun").AddComponent<Light>();
        (light.Type, light.Shadows, light.Transform.Rotation) = (VeltEngine.LightType.Directional, LightShadowMode.Hard, Quaternion.Euler(50, 30, 0));
        // The shadow option and distance have to be set before culling, since the matrices below
        // are computed from its result.
        Assert.True(camera.TryGetCullingParameters(out var view));
        (view.Options, view.ShadowDistance) = (view.Options | CullingOptions.ShadowCasters, 100);
        var seen = new RenderContext().Cull(ref view);
        var settings = new ZShadowSettings { cascadesCount = cascades, shadowmapResolution = texels };
        Vector3 splits = new(0.2f, 0.5f, 0.8f);
        ZShadowSliceData slice = default, alone = default;

        ZShadowUtils.ExtractDirectionalLightMatrix(settings, seen, splits, cascades + 1, 0, index, texels * cascades, texels, 0, moves, out var sphere, ref slice);
        var middle = slice.shadowTransform.MultiplyPoint3x4(sphere);
        // It lies in the middle but for a texel.
        Assert.Equal(left + width / 2, middle.X, 0.003f);
        Assert.Equal(0.5f, middle.Y, 0.003f);
        // The offset is given in texels whether or not the transform was moved: index 2 begins at
        // 1024.
        Assert.Equal((index * texels, texels), (slice.offsetX, slice.resolution));
        if (moves)
        {
            // The overload without the flag must do the same as moving.
            ZShadowUtils.ExtractDirectionalLightMatrix(settings, seen, splits, cascades + 1, 0, index, texels * cascades, texels, 0, out _, ref alone);
            Assert.Equal(slice.shadowTransform, alone.shadowTransform);
        }
        // The only one reaches as far as all.
        ZShadowUtils.ExtractDirectionalLightMatrix(seen, 0, texels, 0, out var whole, ref alone);
        Assert.True(whole.W > 1.2f * sphere.W);
        Assert.Equal((0, texels), (alone.offsetX, alone.resolution));
        EngineHost.Stop();
    }
}
