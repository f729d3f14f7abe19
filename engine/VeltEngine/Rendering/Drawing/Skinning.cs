using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>
/// Moves vertices with their bones, once a frame for every mesh that some camera sees. All passes read the result like a mesh
/// that stands still. Processors do it in parallel: that costs less than the vertex shader where the same vertices are drawn
/// several times, and next to nothing beside a graphics card.
/// </summary>
static unsafe class Skinning
{
    /// <summary>Vertices are written four floats at a time, the last one reaches over its end.</summary>
    public const int Spill = 4;

    static readonly List<SkinnedMeshRenderer> waiting = [];
    static readonly List<(nint Matrices, nint Offset)> places = [];
    static Matrix4x4[] matrices = [];

    readonly struct Job : IForJob
    {
        public void Execute(int index)
        {
            var (first, offset) = places[index];
            var mesh = waiting[index].Mesh!;
            Move(mesh, waiting[index].Quality, matrices.AsSpan((int)first, mesh.BindPoses.Length), new Span<float>(VertexMemory.At(offset), mesh.VertexCount * mesh.SkinWidth + Spill));
        }
    }

    public static void Prepare(List<Renderer> seen)
    {
        if (!GraphicsDevice.HasGl)
            return;
        foreach (var renderer in seen)
            if (renderer is SkinnedMeshRenderer skinned && skinned.SkinStamp != VertexMemory.Stamp)
                waiting.Add(skinned);
        MoveWaiting();
    }

    public static void Prepare(SkinnedMeshRenderer renderer)
    {
        waiting.Add(renderer);
        MoveWaiting();
    }

    static void MoveWaiting()
    {
        if (waiting.Count == 0)
            return;
        // Bones are engine objects, which belong to this thread.
        var (bones, bytes) = (0, (nint)0);
        foreach (var renderer in waiting)
        {
            var mesh = renderer.Mesh!;
            if (matrices.Length < bones + mesh.BindPoses.Length)
                Array.Resize(ref matrices, Math.Max(matrices.Length * 2, bones + mesh.BindPoses.Length));
            renderer.WriteSkinMatrices(matrices.AsSpan(bones));
            places.Add((bones, bytes));
            bones += mesh.BindPoses.Length;
            bytes += (mesh.VertexCount * mesh.SkinWidth + Spill) * sizeof(float) + 63 & ~63;
        }
        var start = VertexMemory.Take(bytes);
        for (var i = 0; i < waiting.Count; i++)
        {
            places[i] = (places[i].Matrices, places[i].Offset + start);
            (waiting[i].SkinOffset, waiting[i].SkinStamp) = (places[i].Offset, VertexMemory.Stamp);
        }
        Jobs.ScheduleFor(new Job(), waiting.Count, 1);
        waiting.Clear();
        places.Clear();
    }

    /// <summary>Position, normal and tangent of each vertex stand together in the result.</summary>
    public static void Move(Mesh mesh, SkinQuality quality, ReadOnlySpan<Matrix4x4> bones, Span<float> into)
    {
        var weights = mesh.WeightsOf(quality);
        var count = Math.Min(mesh.VertexCount, weights.Length);
        fixed (float* position = mesh.StreamOf(VertexAttribute.Position, out _), normal = mesh.StreamOf(VertexAttribute.Normal, out _))
        fixed (float* tangent = mesh.StreamOf(VertexAttribute.Tangent, out _), result = into)
        fixed (Matrix4x4* bone = bones)
        {
            var to = result;
            for (var i = 0; i < count; i++)
            {
                ref readonly var w = ref weights[i];
                var m = (float*)(bone + w.Bone0);
                Vector128<float> x = Vector128.Load(m) * w.Weight0, y = Vector128.Load(m + 4) * w.Weight0, z = Vector128.Load(m + 8) * w.Weight0, t = Vector128.Load(m + 12) * w.Weight0;
                if (w.Weight1 != 0)
                    Add((float*)(bone + w.Bone1), w.Weight1, ref x, ref y, ref z, ref t);
                if (w.Weight2 != 0)
                    Add((float*)(bone + w.Bone2), w.Weight2, ref x, ref y, ref z, ref t);
                if (w.Weight3 != 0)
                    Add((float*)(bone + w.Bone3), w.Weight3, ref x, ref y, ref z, ref t);
                var p = position + i * 3;
                (x * p[0] + y * p[1] + z * p[2] + t).Store(to);
                to += 3;
                if (normal != null)
                {
                    var n = normal + i * 3;
                    (x * n[0] + y * n[1] + z * n[2]).Store(to);
                    to += 3;
                }
                if (tangent != null)
                {
                    var n = tangent + i * 4;
                    (x * n[0] + y * n[1] + z * n[2]).WithElement(3, n[3]).Store(to);
                    to += 4;
                }
            }
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Add(float* m, float weight, ref Vector128<float> x, ref Vector128<float> y, ref Vector128<float> z, ref Vector128<float> t)
    {
        x += Vector128.Load(m) * weight;
        y += Vector128.Load(m + 4) * weight;
        z += Vector128.Load(m + 8) * weight;
        t += Vector128.Load(m + 12) * weight;
    }
}
