/*
 * Four-by-four float matrix stored as sixteen public fields, with builders for transforms and
 * projections and operators for combining them. It is a mutable struct copied on assignment, so
 * SetColumn, SetRow and the indexer setter concern only the copy they are called on.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct Matrix4x4 : IEquatable<Matrix4x4>
{
    /// <summary>
    /// Structs are laid out in declaration order, so the element at row r, column c sits at index c
    /// * 4 + r: M13 is element 13, at byte 52 of 64. Reordering the fields would scramble the
    /// matrix for code that reads it as raw floats.
    /// </summary>
    public float M00, M10, M20, M30, M01, M11, M21, M31, M02, M12, M22, M32, M03, M13, M23, M33;   // column by column
    /// <summary>
    /// The row argument comes first although the fields lie by column, so swapping the arguments
    /// asks for the transposed element.
    /// </summary>
    public float this[int row, int column] { readonly get => throw null!; set => throw null!; }
    public static Matrix4x4 Identity => throw null!;
    public readonly Matrix4x4 Inverse => throw null!;
    public readonly Matrix4x4 Transposed => throw null!;
    public readonly float Determinant => throw null!;
    public readonly Quaternion Rotation => throw null!;
    public readonly Vector3 LossyScale => throw null!;
    public readonly Vector4 GetColumn(int i) => throw null!; public readonly Vector4 GetRow(int i) => throw null!;
    public void SetColumn(int i, Vector4 v) => throw null!; public void SetRow(int i, Vector4 v) => throw null!;
    public readonly Vector3 MultiplyPoint(Vector3 p) => throw null!; public readonly Vector3 MultiplyPoint3x4(Vector3 p) => throw null!;
    public readonly Vector3 MultiplyVector(Vector3 v) => throw null!;
    public static Matrix4x4 Trs(Vector3 position, Quaternion rotation, Vector3 scale) => throw null!;
    public static Matrix4x4 Translate(Vector3 v) => throw null!;
    public static Matrix4x4 Rotate(Quaternion q) => throw null!;
    public static Matrix4x4 Scale(Vector3 v) => throw null!;
    public static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far) => throw null!;
    public static Matrix4x4 Ortho(float left, float right, float bottom, float top, float near, float far) => throw null!;
    public static Matrix4x4 Frustum(float left, float right, float bottom, float top, float near, float far) => throw null!;
    public static Matrix4x4 LookAt(Vector3 from, Vector3 to, Vector3 up) => throw null!;
    /// <summary>
    /// Matrix multiplication is not commutative, so the order of a and b matters.
    /// </summary>
    public static Matrix4x4 operator *(Matrix4x4 a, Matrix4x4 b) => throw null!;
    public static Vector4 operator *(Matrix4x4 m, Vector4 v) => throw null!;
    public static bool operator ==(Matrix4x4 a, Matrix4x4 b) => throw null!; public static bool operator !=(Matrix4x4 a, Matrix4x4 b) => throw null!;
    public readonly bool Equals(Matrix4x4 o) => throw null!;
    public override readonly bool Equals(object? o) => throw null!; public override readonly int GetHashCode() => throw null!;
}
