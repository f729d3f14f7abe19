/*
 * Geometry container: vertex streams, per-submesh indices, bounds and the skinning data used with
 * bones. Callers fill streams from spans, and Upload ends the edit, optionally giving up the CPU
 * copy.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Mesh : VeltObject
{
    public int VertexCount => throw null!;
    public int SubMeshCount { get; set; }
    public Bounds Bounds { get; set; }
    public bool Readable => throw null!;
    /// <summary>
    /// Empty rather than null by default, as are the weights, so unskinned meshes can be tested by
    /// length.
    /// </summary>
    public Matrix4x4[] BindPoses { get; set; } = [];
    public BoneWeight[] BoneWeights { get; set; } = [];
    public void SetVertices(ReadOnlySpan<Vector3> v) => throw null!;
    public void SetNormals(ReadOnlySpan<Vector3> v) => throw null!;
    public void SetTangents(ReadOnlySpan<Vector4> v) => throw null!;
    public void SetColors(ReadOnlySpan<Color> v) => throw null!;
    public void SetUVs<T>(int channel, ReadOnlySpan<T> uv) where T : unmanaged => throw null!;
    public void GetVertices(List<Vector3> into) => throw null!;
    /// <summary>
    /// The generic index type admits both 16-bit and 32-bit indices. Pass updateBounds as false
    /// when Bounds is set separately.
    /// </summary>
    public void SetIndices<T>(ReadOnlySpan<T> indices, Topology t, int subMesh, bool updateBounds = true) where T : unmanaged => throw null!;
    public uint IndexCount(int sub) => throw null!;
    public uint IndexStart(int sub) => throw null!;
    public uint BaseVertex(int sub) => throw null!;
    public void Combine(ReadOnlySpan<CombineInstance> parts, bool mergeSubMeshes, bool useTransforms) => throw null!;
    public void MarkDynamic() => throw null!;
    public void Clear() => throw null!;
    public void RecalculateBounds() => throw null!;
    /// <summary>
    /// With dropCpuCopy true, do not count on reading vertices back afterwards; check Readable
    /// first.
    /// </summary>
    public void Upload(bool dropCpuCopy) => throw null!;
}
