/*
 * Draws small pictures and reads them back, so that tests can compare colours. ColorOf shows the
 * usual path: Target makes a texture, Into clears it and runs the recorded commands, and Middle
 * picks one pixel of what Pixels reads back. Under the identity camera that Into sets, Quad's
 * default corners from -1 to 1 cover the whole target.
 */
using VeltEngine;

namespace Engine.Tests;

/// <summary>Targets, meshes and pixels for tests that look at what was drawn.</summary>
static class Drawn
{
    static int shaders;

    public static RenderTexture Target(int w = 16, int h = 16, GraphicsFormat format = GraphicsFormat.R8G8B8A8_UNorm, int depth = 32) =>
        new(new RenderTextureDescriptor { Width = w, Height = h, Format = format, DepthBits = depth }) { Name = "target" };

    public static Mesh Quad(float left = -1, float bottom = -1, float right = 1, float top = 1, float z = 0)
    {
        var mesh = new Mesh { Name = "quad" };
        // The corners run from the lower left by way of the upper left, and the texture
        // coordinates below must keep the same order.
        mesh.SetVertices([new Vector3(left, bottom, z), new Vector3(left, top, z), new Vector3(right, top, z), new Vector3(right, bottom, z)]);
        mesh.SetUVs<Vector2>(0, [new Vector2(0, 0), new Vector2(0, 1), new Vector2(1, 1), new Vector2(1, 0)]);
        mesh.SetIndices<int>([0, 1, 2, 0, 2, 3], Topology.Triangles, 0);
        return mesh;
    }

    /// <summary>A material of a shader that covers quads with one GLSL expression.</summary>
    public static Material Fill(string expression, string head = "", string state = "", string globals = "")
    {
        // In the text below double braces are filled in and single ones stay GLSL. The expression
        // lands inside vec4(), so one number gives four equal channels and four numbers set them
        // apart.
        var name = $"Test/Fill{++shaders}";
        return new Material(ShaderLibrary.Add(name, $$"""
            shader "{{name}}"
            {{head}}
            include "velt/core.glsl"
            pass "Fill" tag "Unlit" {
              state { cull Off {{state}} }
              vertex { void main() { gl_Position = velt_ObjectToClip(velt_Position); } }
              fragment {
            {{globals}}
            layout(location = 0) out vec4 color; void main() { color = vec4({{expression}}); } }
            }
            """));
    }

    /// <summary>Clears a target to black and runs what is recorded over it with an identity camera.</summary>
    public static void Into(RenderTexture target, Action<CommandList> record)
    {
        var list = CommandList.Get();
        list.SetRenderTarget(target);
        list.Clear(ClearFlag.All, Color.Black);
        list.SetViewProjection(Matrix4x4.Identity, Matrix4x4.Identity);
        record(list);
        Graphics.Execute(list);
        CommandList.Return(list);
    }

    public static Color32[] Pixels(RenderTexture target)
    {
        // ReadPixels copies from the active target, so this has to come first. The target stays
        // active afterwards.
        RenderTexture.Active = target;
        var copy = new Texture2D(target.Width, target.Height, GraphicsFormat.R8G8B8A8_UNorm);
        copy.ReadPixels(new Rect(0, 0, target.Width, target.Height), 0, 0);
        return copy.GetPixels<Color32>().ToArray();
    }

    /// <summary>
    /// Pixels lie row by row: a 4 by 4 target gives 2 * 4 + 2 = 10, the third pixel of the third
    /// row.
    /// </summary>
    public static Color32 Middle(RenderTexture target) => Pixels(target)[target.Height / 2 * target.Width + target.Width / 2];

    /// <summary>What one full quad of a material looks like.</summary>
    public static Color32 ColorOf(Material material, MaterialPropertyBlock? block = null, GraphicsFormat format = GraphicsFormat.R8G8B8A8_UNorm)
    {
        var target = Target(4, 4, format);
        Into(target, list => list.DrawMesh(Quad(), Matrix4x4.Identity, material, block: block));
        return Middle(target);
    }
}
