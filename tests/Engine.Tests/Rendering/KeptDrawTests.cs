/*
 * Checks when a shadow map that is kept between frames is drawn again. One KeptDraws and one depth
 * map live through the whole test, and the local Expect draws the shadows into the map, counts the
 * draw calls this took and reads the map's first row back. The calls build on each other: each
 * step changes one thing and is judged against the state the step before it left.
 */
using Silk.NET.OpenGL;
using VeltEngine;
using Shader = VeltEngine.Shader;

namespace Engine.Tests;

public class KeptDrawTests
{
    /// <summary>
    /// Eight columns across clip space from -1 to 1, so one column is 0.25 wide.
    /// </summary>
    const int Side = 8;

    [Fact]
    public void A_map_that_stays_is_drawn_anew_when_it_would_look_different() => GpuThread.Run(() =>
    {
        var camera = new Scenode("eye").AddComponent<Camera>();
        var light = new Scenode("sun").AddComponent<Light>();
        (light.Type, light.Shadows) = (VeltEngine.LightType.Directional, LightShadowMode.Hard);
        // From -0.5 to 0.5 this covers columns 2 to 5, which gives "..####..".
        var mesh = Drawn.Quad(-0.5f, -1, 0.5f, 1);
        var caster = new Scenode("flag", typeof(MeshFilter), typeof(MeshRenderer)).GetComponent<MeshRenderer>()!;
        caster.Scenode.GetComponent<MeshFilter>()!.SharedMesh = mesh;
        caster.SharedMaterial = new Material(ShaderLibrary.Add("Test/Flag", """
            shader "Test/Flag"
            include "velt/core.glsl"
            pass "Shadow" tag "ShadowCaster" {
              state { cull Off  colormask 0 }
              vertex { uniform float _Wind; void main() { gl_Position = velt_ObjectToClip(velt_Position) + vec4(_Wind, 0, 0, 0); } }
              fragment { void main() { } }
            }
            """));
        var (map, kept) = (new RenderTexture(new() { Width = Side, Height = Side, DepthBits = 32 }), new KeptDraws());
        map.Create();

        Expect(1, "..####..");
        Expect(0, "..####..");
        // The caster's shader has no _Rain, so this change must not cost a draw.
        Shader.SetGlobalFloat(Shader.PropertyId("_Rain"), 1);
        Expect(0, "..####..");
        // The shader does read _Wind and shifts by 0.5, two columns to the right.
        Shader.SetGlobalFloat(Shader.PropertyId("_Wind"), 0.5f);
        Expect(1, "....####");
        // From -0.5 - 1 + 0.5 = -1 to 0, the first four columns.
        caster.Transform.Position = new(-1, 0, 0);
        Expect(1, "####....");
        // Same mesh object with new vertices: 0 to 0.5, moved by -1 + 0.5, lands on columns 2 and
        // 3.
        mesh.SetVertices([new Vector3(0, -1), new Vector3(0, 1), new Vector3(0.5f, 1), new Vector3(0.5f, -1)]);
        Expect(1, "..##....");
        // No draw is counted, yet the old shadow must be gone from the map.
        caster.Shadows = ShadowCasting.Off;
        Expect(0, "........");
        caster.Shadows = ShadowCasting.On;
        Expect(1, "..##....");

        void Expect(int draws, string row)
        {
            Assert.True(camera.TryGetCullingParameters(out var view));
            view.Options |= CullingOptions.ShadowCasters;
            var list = CommandList.Get();
            list.SetRenderTarget(map);
            // With identity matrices world coordinates are clip coordinates, so columns follow
            // from positions.
            list.SetViewProjection(Matrix4x4.Identity, Matrix4x4.Identity);
            list.DrawShadows(new(new RenderContext().Cull(ref view), 0, CullingProjection.Orthographic) { Kept = kept });
            var before = Drawing.Count;
            Graphics.Execute(list);
            CommandList.Return(list);
            var depths = new float[Side * Side];
            GraphicsDevice.Gl.GetTextureImage<float>(map.DepthHandle, 0, PixelFormat.DepthComponent, PixelType.Float, sizeof(float) * Side * Side, depths);
            // Depth below 1 means something was drawn there, as 1 is the empty map. The quad spans
            // the full height, so one row is enough.
            Assert.Equal((draws, row), ((int)(Drawing.Count - before), string.Concat(depths.Take(Side).Select(depth => depth < 1 ? '#' : '.'))));
        }
    });
}
