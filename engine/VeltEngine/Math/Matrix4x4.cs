/*
 * Supplies the 4x4 transform arithmetic. Inversion, transposition, determinant and the matrix
 * product are handed to the runtime's matrix type through the two Own casts, while products with
 * vectors are written out here. The indexer goes through IndexOf, and the row and column
 * accessors, the approximate == and ToString build on the indexer. The field order is therefore
 * shared by the casts and the indexer, and has to change in both or in neither.
 */
using System.Runtime.CompilerServices;
using Numerics = System.Numerics.Matrix4x4;

namespace VeltEngine;

/// <summary>
/// Works on column vectors and is stored column by column. The same bytes read as the runtime's own matrix are its
/// transpose, so products go there with their factors swapped.
/// </summary>
public partial struct Matrix4x4 : IEquatable<Matrix4x4>
{
    /// <summary>
    /// The order is the storage layout: four floats of column 0, then column 1 and so on. IndexOf
    /// and the casts count on it, so no field may be moved or added.
    /// </summary>
    public float M00, M10, M20, M30, M01, M11, M21, M31, M02, M12, M22, M32, M03, M13, M23, M33;

    public static Matrix4x4 Identity => new() { M00 = 1, M11 = 1, M22 = 1, M33 = 1 };

    public float this[int row, int column]
    {
        // M00 serves as the start of a run of sixteen floats. The step past it is unchecked, so
        // the range check in IndexOf is what keeps the access inside the struct.
        readonly get => Unsafe.Add(ref Unsafe.AsRef(in M00), IndexOf(row, column));
        set => Unsafe.Add(ref Unsafe.AsRef(in M00), IndexOf(row, column)) = value;
    }

    /// <summary>All zero where the matrix cannot be inverted.</summary>
    public readonly Matrix4x4 Inverse => Numerics.Invert(Own(this), out var inverse) ? Own(inverse) : default;
    public readonly Matrix4x4 Transposed => Own(Numerics.Transpose(Own(this)));
    /// <summary>
    /// A matrix and its transpose have the same determinant, so the swapped layout needs no
    /// correction.
    /// </summary>
    public readonly float Determinant => Own(this).GetDeterminant();

    public readonly Vector4 GetColumn(int i) => new(this[0, i], this[1, i], this[2, i], this[3, i]);
    public readonly Vector4 GetRow(int i) => new(this[i, 0], this[i, 1], this[i, 2], this[i, 3]);
    public void SetColumn(int i, Vector4 v) => (this[0, i], this[1, i], this[2, i], this[3, i]) = (v.X, v.Y, v.Z, v.W);
    public void SetRow(int i, Vector4 v) => (this[i, 0], this[i, 1], this[i, 2], this[i, 3]) = (v.X, v.Y, v.Z, v.W);

    /// <summary>Moves a point and divides by the fourth coordinate, as projections need it.</summary>
    public readonly Vector3 MultiplyPoint(Vector3 p) =>
        MultiplyPoint3x4(p) / (M30 * p.X + M31 * p.Y + M32 * p.Z + M33);

    /// <summary>
    /// Takes the fourth coordinate as 1, which adds the translation in column 3, and ignores the
    /// bottom row. That is the full result only when this row is 0, 0, 0, 1.
    /// </summary>
    public readonly Vector3 MultiplyPoint3x4(Vector3 p) => new(
        M00 * p.X + M01 * p.Y + M02 * p.Z + M03,
        M10 * p.X + M11 * p.Y + M12 * p.Z + M13,
        M20 * p.X + M21 * p.Y + M22 * p.Z + M23);

    /// <summary>
    /// Leaves out column 3, so directions are turned and scaled but not shifted.
    /// </summary>
    public readonly Vector3 MultiplyVector(Vector3 v) => new(
        M00 * v.X + M01 * v.Y + M02 * v.Z,
        M10 * v.X + M11 * v.Y + M12 * v.Z,
        M20 * v.X + M21 * v.Y + M22 * v.Z);

    /// <summary>
    /// The transpose of a * b is the transpose of b times that of a. On a column vector the result
    /// applies b first, then a.
    /// </summary>
    public static Matrix4x4 operator *(Matrix4x4 a, Matrix4x4 b) => Own(Own(b) * Own(a));

    public static Vector4 operator *(Matrix4x4 m, Vector4 v) => new(
        m.M00 * v.X + m.M01 * v.Y + m.M02 * v.Z + m.M03 * v.W,
        m.M10 * v.X + m.M11 * v.Y + m.M12 * v.Z + m.M13 * v.W,
        m.M20 * v.X + m.M21 * v.Y + m.M22 * v.Z + m.M23 * v.W,
        m.M30 * v.X + m.M31 * v.Y + m.M32 * v.Z + m.M33 * v.W);

    /// <summary>Equal but for rounding; <see cref="Equals(Matrix4x4)"/> is exact.</summary>
    public static bool operator ==(Matrix4x4 a, Matrix4x4 b) =>
        a.GetColumn(0) == b.GetColumn(0) && a.GetColumn(1) == b.GetColumn(1) && a.GetColumn(2) == b.GetColumn(2) && a.GetColumn(3) == b.GetColumn(3);
    public static bool operator !=(Matrix4x4 a, Matrix4x4 b) => !(a == b);

    public readonly bool Equals(Matrix4x4 o) => Own(this).Equals(Own(o));
    public override readonly bool Equals(object? o) => o is Matrix4x4 m && Equals(m);
    /// <summary>
    /// Goes with the exact Equals: matrices that are merely == may hash differently.
    /// </summary>
    public override readonly int GetHashCode() => Own(this).GetHashCode();
    public override readonly string ToString() => $"{GetRow(0)} {GetRow(1)} {GetRow(2)} {GetRow(3)}";

    /// <summary>
    /// BitCast throws unless both types have the same size, here sixteen floats.
    /// </summary>
    static Numerics Own(in Matrix4x4 m) => Unsafe.BitCast<Matrix4x4, Numerics>(m);
    static Matrix4x4 Own(in Numerics m) => Unsafe.BitCast<Numerics, Matrix4x4>(m);

    /// <summary>
    /// The cast to uint makes negative numbers huge, so one comparison checks both ends. Row 1,
    /// column 2 gives 1 + 2 * 4 = 9, the place of M12; an unchecked row 4 would land in the next
    /// column.
    /// </summary>
    static int IndexOf(int row, int column) =>
        (uint)row < 4 && (uint)column < 4 ? row + column * 4 : throw new IndexOutOfRangeException();
}
