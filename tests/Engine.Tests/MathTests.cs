/*
 * Checks the vector, quaternion, matrix, colour and geometry maths against results worked out by
 * hand or by a second route, such as a product of single turns or a way there and back. Nothing
 * here starts the engine: the tests call plain functions and share no state but the two helpers
 * for comparing with a tolerance. Together they pin down the conventions other code builds on: a
 * left-handed world, angles in degrees, the order of turns and the depth range.
 */
using System.Runtime.CompilerServices;
using MemoryPack;

namespace VeltEngine.Tests;

public class MathTests
{
    /// <summary>
    /// Compares by distance, so one tolerance covers all three components. A NaN makes the
    /// comparison false and so fails the test.
    /// </summary>
    static void Near(Vector3 expected, Vector3 actual, float tolerance = 1e-4f) =>
        Assert.True(Vector3.Distance(expected, actual) < tolerance, $"expected {expected}, was {actual}");

    /// <summary>
    /// Compares the angle between the two turns, not their four components.
    /// </summary>
    static void Same(Quaternion expected, Quaternion actual) =>
        Assert.True(Quaternion.Angle(expected, actual) < 0.02f, $"expected {expected}, was {actual}");

    [Theory]
    [InlineData(0, 90, 0)]
    [InlineData(30, 200, 350)]
    [InlineData(300, 10, 45)]
    [InlineData(90, 40, 0)]       // straight down: y keeps the whole turn
    [InlineData(89.9f, 40, 20)]
    public void Euler_angles_turn_about_z_then_x_then_y_and_come_back(float x, float y, float z)
    {
        var turned = Quaternion.Euler(x, y, z);
        // The rightmost factor acts first, so this product turns about z, then x, then y.
        Same(Quaternion.AngleAxis(y, Vector3.Up) * Quaternion.AngleAxis(x, Vector3.Right) * Quaternion.AngleAxis(z, Vector3.Forward), turned);
        // Angles come back between 0 and 360, so 300 must not return as -60. At x = 90 the turns
        // about y and z share an axis, and that case can come back only because its z is 0.
        Near(new(x, y, z), turned.EulerAngles, 0.05f);
    }

    [Fact]
    public void World_is_left_handed()
    {
        Near(Vector3.Right, Quaternion.Euler(0, 90, 0) * Vector3.Forward);
        Near(Vector3.Down, Quaternion.Euler(90, 0, 0) * Vector3.Forward);
        Near(Vector3.Forward, Vector3.Cross(Vector3.Right, Vector3.Up));
        Assert.Equal(90, Vector3.SignedAngle(Vector3.Forward, Vector3.Right, Vector3.Up), 3);
        // LookRotation keeps only the direction; the length of (1, 2, 3) is the root of 1 + 4 + 9
        // = 14 and is multiplied back in.
        Near(new(1, 2, 3), Quaternion.LookRotation(new(1, 2, 3)) * Vector3.Forward * MathF.Sqrt(14));
    }

    [Fact]
    public void Matrices_agree_with_rotations_and_undo_themselves()
    {
        var turn = Quaternion.Euler(20, 130, 70);
        var parent = Matrix4x4.Trs(new(1, 2, 3), turn, new(2, 3, 4));
        var child = Matrix4x4.Trs(new(-4, 0, 1), Quaternion.Euler(5, 6, 7), Vector3.One);
        var point = new Vector3(0.5f, -1, 2);

        // Trs scales first, then turns, then moves.
        Near(turn * Vector3.Scale(point, new(2, 3, 4)) + new Vector3(1, 2, 3), parent.MultiplyPoint3x4(point));
        // In a product the right-hand matrix acts first, as a child's does before its parent's.
        Near(parent.MultiplyPoint(child.MultiplyPoint(point)), (parent * child).MultiplyPoint(point));
        Near(point, parent.Inverse.MultiplyPoint(parent.MultiplyPoint(point)));
        Near(new(2, 3, 4), parent.LossyScale);
        Same(turn, parent.Rotation);
        // A negative scale on x mirrors the axes, and the mirroring must not leak into the
        // rotation read back.
        Same(turn, Matrix4x4.Trs(default, turn, new(-2, 1, 1)).Rotation);
        Near(new(1, 2, 3), parent.GetColumn(3));
        // A matrix of zeros cannot be inverted; the answer is again all zeros, with no exception
        // and no NaN.
        Assert.Equal(default, new Matrix4x4().Inverse);
    }

    /// <summary>
    /// The camera looks along negative z, hence -distance. The near plane at 0.5 lands on -1 and
    /// the far plane at 100 on 1, for both projections.
    /// </summary>
    [Theory]
    [InlineData(0.5f, -1)]
    [InlineData(100, 1)]
    public void Projection_spans_minus_one_to_one_in_depth(float distance, float depth)
    {
        Assert.Equal(depth, Matrix4x4.Perspective(60, 1.5f, 0.5f, 100).MultiplyPoint(new(0, 0, -distance)).Z, 4);
        Assert.Equal(depth, Matrix4x4.Ortho(-1, 1, -1, 1, 0.5f, 100).MultiplyPoint(new(0, 0, -distance)).Z, 4);
    }

    [Fact]
    public void Zero_and_opposite_directions_give_no_nan()
    {
        // The targets are no direction at all, the opposite one, the same one, and one equal to
        // the up vector given to LookRotation.
        foreach (var target in new[] { default, Vector3.Back, Vector3.Forward, Vector3.Up })
        {
            var results = new[]
            {
                Vector3.Slerp(Vector3.Forward, target, 0.5f), Vector3.RotateTowards(Vector3.Forward, target, 0.1f, 0.1f),
                Vector3.RotateTowards(target, Vector3.Forward, 0.1f, 0.1f), Quaternion.LookRotation(target, Vector3.Up) * Vector3.Forward,
                Quaternion.FromToRotation(Vector3.Forward, target) * Vector3.Forward, target.Normalized,
                Quaternion.Slerp(default, Quaternion.LookRotation(target), 0.5f) * Vector3.One,
            };
            // The squared length is finite only if no component is NaN or infinite, so one number
            // checks all three.
            Assert.All(results, v => Assert.True(float.IsFinite(v.SquaredLength)));
        }
        Near(Vector3.Back, Quaternion.FromToRotation(Vector3.Forward, Vector3.Back) * Vector3.Forward);
        // Opposite directions leave the plane of the turn open, but half way must be 90 degrees
        // from the start in any plane.
        Assert.Equal(90, Vector3.Angle(Vector3.Forward, Vector3.Slerp(Vector3.Forward, Vector3.Back, 0.5f)), 3);
        Near(new(1, 0, 1), Vector3.RotateTowards(Vector3.Forward, Vector3.Right, MathF.PI / 4, 1) * MathF.Sqrt(2));
    }

    [Fact]
    public void Smooth_damp_arrives_without_passing_the_target()
    {
        // The starting speed of 200 heads for a target only 10 away, so the value would shoot past
        // it if the damping did not stop it there.
        float value = 0, velocity = 200;
        var place = Vector3.Zero;
        var placeVelocity = new Vector3(0, 0, 200);
        // 300 steps of 0.02 make 6 seconds, twenty times the smoothing time.
        for (var i = 0; i < 300; i++)
        {
            value = Mathf.SmoothDamp(value, 10, ref velocity, 0.3f, dt: 0.02f);
            place = Vector3.SmoothDamp(place, new(0, 0, 10), ref placeVelocity, 0.3f, dt: 0.02f);
            Assert.True(value <= 10 && place.Z <= 10);
        }
        Assert.Equal(10, value, 3);
        Near(new(0, 0, 10), place, 1e-3f);
    }

    /// <summary>
    /// Short forms double each digit, so 8 becomes 0x88 = 136. Without alpha digits the colour is
    /// opaque.
    /// </summary>
    [Theory]
    [InlineData("#f80", 255, 136, 0, 255)]
    [InlineData("#12345678", 0x12, 0x34, 0x56, 0x78)]
    [InlineData("#123456", 0x12, 0x34, 0x56, 255)]
    [InlineData("#fff0", 255, 255, 255, 0)]
    [InlineData("orange", 255, 165, 0, 255)]
    public void Html_colours_are_read(string text, byte r, byte g, byte b, byte a)
    {
        Assert.True(Color.TryParseHtml(text, out var color));
        Assert.Equal(new Color32(r, g, b, a), (Color32)color);
        color.ToHsv(out var h, out var s, out var v);
        // Hue, saturation and value carry no alpha, so 255 is expected even where the text gave
        // another one.
        Assert.Equal(new Color32(r, g, b, 255), (Color32)Color.FromHsv(h, s, v));
        Assert.False(Color.TryParseHtml("#12", out _) || Color.TryParseHtml("#ggg", out _) || Color.TryParseHtml("", out _));
    }

    [Fact]
    public void Ray_meets_box_and_plane()
    {
        // Centre and full size: the box reaches from z = 4 to 6 and from x = -1 to 1. Hence the
        // distance of 4, and the miss of the ray at x = 3.
        var box = new Bounds(new(0, 0, 5), new(2, 2, 2));
        Assert.True(box.IntersectRay(new(default, Vector3.Forward), out var distance));
        Assert.Equal(4, distance, 5);
        Assert.False(box.IntersectRay(new(default, Vector3.Back), out _));
        Assert.False(box.IntersectRay(new(new(3, 0, 0), Vector3.Forward), out _));
        Assert.True(new Plane(Vector3.Up, new Vector3(9, 2, 9)).Raycast(new(default, Vector3.Up), out distance));
        Assert.Equal(2, distance, 5);
    }

    [Fact]
    public void Stored_structs_have_no_gaps()
    {
        Assert.Equal((8, 12, 16, 16, 64, 16, 4, 28), (Unsafe.SizeOf<Vector2>(), Unsafe.SizeOf<Vector3>(), Unsafe.SizeOf<Vector4>(), Unsafe.SizeOf<Quaternion>(),
            Unsafe.SizeOf<Matrix4x4>(), Unsafe.SizeOf<Color>(), Unsafe.SizeOf<Color32>(), Unsafe.SizeOf<Keyframe>()));
        // A vector is stored as its bare floats. The array has the same bytes behind a length of 4
        // bytes, which is cut off here.
        Assert.Equal(MemoryPackSerializer.Serialize(new[] { 1f, 2f, 3f })[4..], MemoryPackSerializer.Serialize(new Vector3(1, 2, 3)));
    }
}
