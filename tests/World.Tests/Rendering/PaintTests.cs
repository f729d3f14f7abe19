/*
 * Draws a box with the painting shader over a black floor and compares each pixel with a
 * calculation of where its ray meets the ground. The test computes the depth texture itself, so
 * the shader has to find the same ground points from depth alone. Pixels of points within the
 * square must be red at full strength, others must have no red.
 */
using Engine.Tests;
using Engine.Tests.Content;
using VeltEngine;

namespace World.Tests.Rendering;

public class PaintTests
{
    const int Size = 64;

    /// <summary>Two metres square and one high, round the middle of a floor.</summary>
    [Theory]
    [InlineData(3, -3, 45)]
    [InlineData(0.3f, -0.2f, 50)]    // from within
    [InlineData(0.55f, -1.1f, 30)]   // as near as can be
    public void The_ground_is_painted_wherever_one_stands(float height, float z, float down) => GpuThread.Run(() =>
    {
        using var content = ContentFolder.OfProgram("assets/shaders", "assets/effect/box");
        content.Open();
        var eye = new Scenode("eye").AddComponent<Camera>();
        (eye.Near, eye.Far, eye.FieldOfView, eye.Target) = (0.1f, 100, 60, Drawn.Target(Size, Size));
        (eye.Transform.Position, eye.Transform.Rotation) = (new(0, height, z), Quaternion.Euler(down, 0, 0));
        new RenderContext().SetupCamera(eye);
        var depths = new Texture2D(Size, Size, TextureFormat.RFloat, mips: false) { Filter = FilterMode.Point };
        var places = new (Vector3 Point, float Far)[Size * Size];
        for (var i = 0; i < places.Length; i++)
        {
            // Z is 1 before rotation, so the factor below is the depth along the view axis, not
            // the length of the ray.
            var way = eye.Transform.Rotation * new Vector3(Across(i % Size), Across(i / Size), 1);
            // Rays that hardly fall or that rise never reach the floor in range and get the far
            // plane.
            var far = way.Y < -0.01f ? -height / way.Y : eye.Far;
            places[i] = (eye.Transform.Position + way * far, far);
            // Turns a distance into the value a depth buffer would hold: 0 at the near plane of
            // 0.1 and 1 at the far plane of 100.
            depths.GetPixels<float>()[i] = (1 / far - 1 / eye.Near) / ((1 - eye.Far / eye.Near) / eye.Far);
        }
        depths.Apply();
        Shader.SetGlobalTexture(Shader.PropertyId("_CameraDepthTexture"), depths);
        Drawn.Into(eye.Target, list =>
        {
            list.SetViewProjection(eye.WorldToCamera, eye.Projection);
            list.DrawMesh(Drawn.Quad(-50, -50, 50, 50), Matrix4x4.Rotate(Quaternion.Euler(90, 0, 0)), Drawn.Fill("0, 0, 0, 1"));
            list.DrawMesh(content.Load<Mesh>("effect/box")!, Matrix4x4.Scale(new(2, 1, 2)), new Material(content.Load<Shader>("shaders/effect_painted")!));
        });

        var pixels = Drawn.Pixels(eye.Target);
        for (var i = 0; i < places.Length; i++)
        {
            var (point, far) = places[i];
            // Negative inside the square: a point at (0.5, 0.8) gives -0.2.
            var beyond = MathF.Max(MathF.Abs(point.X), MathF.Abs(point.Z)) - 1;
            // What lies on the edge may go either way.
            if (MathF.Abs(beyond) > far * 0.05f)
                Assert.True(pixels[i].R == (beyond < 0 ? 255 : 0), $"{point} is {pixels[i]}");
        }

        static float Across(int pixel) => ((pixel + 0.5f) / Size * 2 - 1) * MathF.Tan(30 * Mathf.Deg2Rad);
    });
}
