/*
 * Draws a textured quad on the GPU thread and reads it back, to pin down which way rows, texture
 * coordinates and winding run. The helpers make a target, a quad and a copy of the pixels; the
 * test records a command list, executes it and looks at the four corners.
 */
using VeltEngine;

namespace Engine.Tests;

public class RenderingDrawTests
{
    static RenderTexture Target(int w = 16, int h = 16, GraphicsFormat format = GraphicsFormat.R8G8B8A8_UNorm, int depth = 32) =>
        new(new RenderTextureDescriptor { Width = w, Height = h, Format = format, DepthBits = depth }) { Name = "target" };

    static Color32[] Read(RenderTexture target)
    {
        // ReadPixels takes from the active target, so this has to be set first.
        RenderTexture.Active = target;
        var copy = new Texture2D(target.Width, target.Height, GraphicsFormat.R8G8B8A8_UNorm);
        copy.ReadPixels(new Rect(0, 0, target.Width, target.Height), 0, 0);
        return copy.GetPixels<Color32>().ToArray();
    }

    static Mesh Quad(float left, float bottom, float right, float top, float z = 0)
    {
        var mesh = new Mesh { Name = "quad" };
        // Goes round from the lower left by way of the upper left; the texture coordinates below
        // follow the same order.
        mesh.SetVertices([new Vector3(left, bottom, z), new Vector3(left, top, z), new Vector3(right, top, z), new Vector3(right, bottom, z)]);
        mesh.SetUVs<Vector2>(0, [new Vector2(0, 0), new Vector2(0, 1), new Vector2(1, 1), new Vector2(1, 0)]);
        mesh.SetIndices<int>([0, 1, 2, 0, 2, 3], Topology.Triangles, 0);
        return mesh;
    }

    [Fact]
    public void A_textured_quad_lands_where_rows_and_winding_say() => GpuThread.Run(() =>
    {
        // Without blending between texels each corner shows one plain colour.
        var texture = new Texture2D(2, 2, GraphicsFormat.R8G8B8A8_UNorm) { Filter = FilterMode.Point };
        texture.SetPixels<Color32>([new(255, 0, 0, 255), new(0, 255, 0, 255), new(0, 0, 255, 255), new(255, 255, 255, 255)]);
        texture.Apply();
        var material = new Material(Shader.Find("Velt/Unlit")!);
        material.SetTexture("_MainTex", texture);
        var target = Target();

        var list = CommandList.Get("quad");
        list.SetRenderTarget(target);
        list.Clear(ClearFlag.All, Color.Black);
        // With identity matrices the quad's corners at -1 and 1 are the edges of the target, so
        // each texel covers 8 by 8 pixels.
        list.SetViewProjection(Matrix4x4.Identity, Matrix4x4.Identity);
        list.DrawMesh(Quad(-1, -1, 1, 1), Matrix4x4.Identity, material);
        Graphics.Execute(list);

        // Row 0 is the lower one, as in the texture. The upper row begins at 15 * 16 = 240.
        var pixels = Read(target);
        Assert.Equal(new Color32(255, 0, 0, 255), pixels[0]);
        Assert.Equal(new Color32(0, 255, 0, 255), pixels[15]);
        Assert.Equal(new Color32(0, 0, 255, 255), pixels[15 * 16]);
        Assert.Equal(new Color32(255, 255, 255, 255), pixels[15 * 16 + 15]);
    });
}
