/*
 * Builds matrices that place, turn and scale things or project them, and reads rotation and scale
 * back out. Vectors stand on the right, so columns 0 to 2 are the axes and column 3 is the
 * position. Both Multiply methods load four floats at a time as a column, so they need the fields
 * to lie in memory column by column.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

public partial struct Matrix4x4
{
    /// <summary>The rotation without scale; a mirrored matrix counts as a rotated one with a negative x scale.</summary>
    public readonly Quaternion Rotation => Quaternion.LookRotation(GetColumn(2), GetColumn(1));

    /// <summary>Lengths of the three axes; x is negative when the matrix mirrors.</summary>
    public readonly Vector3 LossyScale =>
        new(((Vector3)GetColumn(0)).Length * (Mirrors ? -1 : 1), ((Vector3)GetColumn(1)).Length, ((Vector3)GetColumn(2)).Length);

    /// <summary>
    /// The sign of the determinant, negative for an odd number of flipped axes. Two flipped axes
    /// are the same as a half turn, so LossyScale reports them as positive.
    /// </summary>
    readonly bool Mirrors => Vector3.Dot(Vector3.Cross(GetColumn(0), GetColumn(1)), GetColumn(2)) < 0;

    /// <summary>Scales, turns, then moves.</summary>
    public static Matrix4x4 Trs(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // The usual products of a unit quaternion; another length would distort the result. For 90
        // degrees about z, Z and W are 0.7071, so zz and wz are 1, M00 is 0 and M10 is 1: the x
        // axis turns to y. Each column is multiplied by its own scale, which therefore acts before
        // the turn.
        float x = rotation.X * 2, y = rotation.Y * 2, z = rotation.Z * 2;
        float xx = rotation.X * x, yy = rotation.Y * y, zz = rotation.Z * z;
        float xy = rotation.X * y, xz = rotation.X * z, yz = rotation.Y * z;
        float wx = rotation.W * x, wy = rotation.W * y, wz = rotation.W * z;
        return new()
        {
            M00 = (1 - yy - zz) * scale.X, M10 = (xy + wz) * scale.X, M20 = (xz - wy) * scale.X,
            M01 = (xy - wz) * scale.Y, M11 = (1 - xx - zz) * scale.Y, M21 = (yz + wx) * scale.Y,
            M02 = (xz + wy) * scale.Z, M12 = (yz - wx) * scale.Z, M22 = (1 - xx - yy) * scale.Z,
            M03 = position.X, M13 = position.Y, M23 = position.Z, M33 = 1,
        };
    }

    /// <summary>A product whose right side has the last row 0, 0, 0, 1.</summary>
    public static void Multiply(in Matrix4x4 a, in Matrix4x4 b, out Matrix4x4 product)
    {
        // Skips clearing the result, which is sound only because the four stores below fill all 16
        // floats.
        Unsafe.SkipInit(out product);
        ref var from = ref Unsafe.AsRef(in a.M00);
        // All of a is loaded before the first store, and each column of b is read before that
        // column is written, so product may be the same variable as either.
        var a0 = Vector128.LoadUnsafe(ref from);
        var a1 = Vector128.LoadUnsafe(ref from, 4);
        var a2 = Vector128.LoadUnsafe(ref from, 8);
        // With b's last row 0, 0, 0, 1 this column adds nothing to the first three results and
        // goes unscaled into the last.
        var a3 = Vector128.LoadUnsafe(ref from, 12);
        ref var to = ref product.M00;
        (a0 * b.M00 + a1 * b.M10 + a2 * b.M20).StoreUnsafe(ref to);
        (a0 * b.M01 + a1 * b.M11 + a2 * b.M21).StoreUnsafe(ref to, 4);
        (a0 * b.M02 + a1 * b.M12 + a2 * b.M22).StoreUnsafe(ref to, 8);
        (a0 * b.M03 + a1 * b.M13 + a2 * b.M23 + a3).StoreUnsafe(ref to, 12);
    }

    /// <summary>A product with what <see cref="Trs"/> makes.</summary>
    public static void Multiply(in Matrix4x4 a, Vector3 position, Quaternion rotation, Vector3 scale, out Matrix4x4 product)
    {
        Unsafe.SkipInit(out product);
        ref var from = ref Unsafe.AsRef(in a.M00);
        var a0 = Vector128.LoadUnsafe(ref from);
        var a1 = Vector128.LoadUnsafe(ref from, 4);
        var a2 = Vector128.LoadUnsafe(ref from, 8);
        // The same terms as in Trs, used directly without building that matrix; a change to one
        // must be made in the other.
        float x = rotation.X * 2, y = rotation.Y * 2, z = rotation.Z * 2;
        float xx = rotation.X * x, yy = rotation.Y * y, zz = rotation.Z * z;
        float xy = rotation.X * y, xz = rotation.X * z, yz = rotation.Y * z;
        float wx = rotation.W * x, wy = rotation.W * y, wz = rotation.W * z;
        ref var to = ref product.M00;
        Sum((1 - yy - zz) * scale.X, (xy + wz) * scale.X, (xz - wy) * scale.X, default).StoreUnsafe(ref to);
        Sum((xy - wz) * scale.Y, (1 - xx - zz) * scale.Y, (yz + wx) * scale.Y, default).StoreUnsafe(ref to, 4);
        Sum((xz + wy) * scale.Z, (yz - wx) * scale.Z, (1 - xx - yy) * scale.Z, default).StoreUnsafe(ref to, 8);
        // Only the position takes in a's own fourth column; the axes above pass zero for it. It is
        // loaded this late but still intact if product is a, since the earlier stores end before
        // it.
        Sum(position.X, position.Y, position.Z, Vector128.LoadUnsafe(ref from, 12)).StoreUnsafe(ref to, 12);

        // Gives a0 * x + a1 * y + a2 * z + rest. The estimate may round once or twice per step
        // depending on the processor, so the last bits can differ from the other Multiply.
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        Vector128<float> Sum(float x, float y, float z, Vector128<float> rest) =>
            Vector128.MultiplyAddEstimate(a0, Vector128.Create(x), Vector128.MultiplyAddEstimate(a1, Vector128.Create(y), Vector128.MultiplyAddEstimate(a2, Vector128.Create(z), rest)));
    }

    public static Matrix4x4 Translate(Vector3 v) => Identity with { M03 = v.X, M13 = v.Y, M23 = v.Z };
    public static Matrix4x4 Rotate(Quaternion q) => Trs(default, q, Vector3.One);
    /// <summary>
    /// M33 must be set, as new() leaves everything zero and positions would lose their w.
    /// </summary>
    public static Matrix4x4 Scale(Vector3 v) => new() { M00 = v.X, M11 = v.Y, M22 = v.Z, M33 = 1 };

    /// <summary>Places something at a point and turns its z axis to another.</summary>
    public static Matrix4x4 LookAt(Vector3 from, Vector3 to, Vector3 up) => Trs(from, Quaternion.LookRotation(to - from, up), Vector3.One);

    // Projections take a camera that looks along -z to a depth of -1 (near) to 1 (far).

    public static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far)
    {
        // Half the height of the view at the near plane, from a vertical angle in degrees: 90
        // degrees with near 1 gives 1.
        var top = near * MathF.Tan(fieldOfView * Mathf.Deg2Rad / 2);
        return Frustum(-top * aspect, top * aspect, -top, top, near, far);
    }

    /// <summary>
    /// M32 puts -z into w, so the later division shrinks things with distance. With near 1 and far
    /// 3, M22 is -2 and M23 is -3: z = -1 gives (2 - 3) / 1 = -1, and z = -3 gives (6 - 3) / 3 = 1.
    /// Opposite planes must differ, or the divisions have a zero below.
    /// </summary>
    public static Matrix4x4 Frustum(float left, float right, float bottom, float top, float near, float far) => new()
    {
        M00 = 2 * near / (right - left), M02 = (right + left) / (right - left),
        M11 = 2 * near / (top - bottom), M12 = (top + bottom) / (top - bottom),
        M22 = -(far + near) / (far - near), M23 = -2 * far * near / (far - near),
        M32 = -1,
    };

    /// <summary>
    /// Here w stays 1, so size doesn't depend on distance and depth is linear: with near 1 and far
    /// 3, z = -2 gives 2 - 2 = 0, the middle.
    /// </summary>
    public static Matrix4x4 Ortho(float left, float right, float bottom, float top, float near, float far) => new()
    {
        M00 = 2 / (right - left), M03 = -(right + left) / (right - left),
        M11 = 2 / (top - bottom), M13 = -(top + bottom) / (top - bottom),
        M22 = -2 / (far - near), M23 = -(far + near) / (far - near),
        M33 = 1,
    };
}
