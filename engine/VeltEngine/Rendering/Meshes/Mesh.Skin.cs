using System.Buffers;
using Silk.NET.OpenGL;

namespace VeltEngine;

public sealed partial class Mesh
{
    /// <summary>For one and for two bones a vertex, made when somebody asks.</summary>
    readonly BoneWeight[][] fewerWeights = [[], []];
    BoneWeight[] weights = [];
    int weightCount;

    /// <summary>They are somebody's own array, not one to give back.</summary>
    bool areWeightsShared;
    uint skinnedArray;

    /// <summary>One for each vertex, or none.</summary>
    public BoneWeight[] BoneWeights
    {
        get => areWeightsShared ? weights : weights[..weightCount];
        set
        {
            DropWeights();
            (weights, weightCount, areWeightsShared) = (value, value.Length, true);
        }
    }

    /// <summary>Its vertices follow bones. Such a mesh keeps what they are moved from, also when it drops its copy.</summary>
    internal bool IsSkinned => weightCount > 0;

    /// <summary>How many floats of a vertex move with bones: position, normal and tangent.</summary>
    internal int SkinWidth
    {
        get
        {
            var width = 0;
            for (var i = VertexAttribute.Position; i <= VertexAttribute.Tangent; i++)
                width += streams[i] is { Count: > 0 } stream ? stream.Width : 0;
            return width;
        }
    }

    internal ReadOnlySpan<BoneWeight> WeightsOf(SkinQuality quality)
    {
        var all = weights.AsSpan(0, weightCount);
        if (quality is not (SkinQuality.OneBone or SkinQuality.TwoBones) || all.IsEmpty)
            return all;
        ref var fewer = ref fewerWeights[(int)quality - 1];
        if (fewer.Length == 0)
        {
            var made = ArrayPool<BoneWeight>.Shared.Rent(weightCount);
            for (var i = 0; i < all.Length; i++)
                made[i] = all[i].Strongest((int)quality);
            // Others may read it already.
            fewer = made;
        }
        return fewer.AsSpan(0, weightCount);
    }

    Span<BoneWeight> BeginWeights(int count)
    {
        DropWeights();
        Reserve(ref weights, count);
        weightCount = count;
        return weights.AsSpan(0, count);
    }

    void DropWeights()
    {
        areWeightsSent = false;
        foreach (ref var fewer in fewerWeights.AsSpan())
            GiveBack(ref fewer);
        if (!areWeightsShared)
            GiveBack(ref weights);
        (weights, weightCount, areWeightsShared) = ([], 0, false);
    }

    /// <summary>GL's vertex array with moved vertices from another buffer.</summary>
    internal uint SkinnedArray(uint buffer, nint offset)
    {
        _ = VertexArray;
        GraphicsDevice.Gl.VertexArrayVertexBuffer(skinnedArray, VertexAttribute.Position, buffer, offset, (uint)(SkinWidth * sizeof(float)));
        return skinnedArray;
    }

    uint bendingArray, weightBuffer;
    bool areWeightsSent;

    /// <summary>GL's vertex array at rest, with the bones that shaders move each vertex with, and slots from another buffer for those who are drawn in one go: the base instance is the first one's.</summary>
    internal unsafe uint BendingArray(uint buffer)
    {
        _ = VertexArray;
        if (!areWeightsSent)
            ArrangeBending();
        GraphicsDevice.Gl.VertexArrayVertexBuffer(bendingArray, VertexAttribute.ObjectSlot, buffer, 0, (uint)sizeof(CrowdSlot));
        return bendingArray;
    }

    unsafe void ArrangeBending()
    {
        areWeightsSent = true;
        var gl = GraphicsDevice.Gl;
        if (bendingArray == 0)
        {
            gl.CreateBuffers(1, out weightBuffer);
            gl.CreateVertexArrays(1, out bendingArray);
            gl.VertexArrayElementBuffer(bendingArray, indexBuffer);
        }
        Arrange(bendingArray);
        // One that nothing moves goes with the first bone.
        var all = weightCount > 0 ? weights.AsSpan(0, weightCount) : Enumerable.Repeat(new BoneWeight { Weight0 = 1 }, VertexCount).ToArray();
        fixed (BoneWeight* data = all)
            gl.NamedBufferData(weightBuffer, (nuint)(all.Length * sizeof(BoneWeight)), data, GLEnum.StaticDraw);
        gl.VertexArrayVertexBuffer(bendingArray, VertexAttribute.BoneWeights, weightBuffer, 0, (uint)sizeof(BoneWeight));
        gl.VertexArrayAttribFormat(bendingArray, VertexAttribute.BoneWeights, 4, VertexAttribType.Float, false, 0);
        gl.VertexArrayAttribIFormat(bendingArray, VertexAttribute.Bones, 4, VertexAttribIType.UnsignedInt, 4 * sizeof(float));
        gl.VertexArrayAttribIFormat(bendingArray, VertexAttribute.ObjectSlot, 2, VertexAttribIType.UnsignedInt, 0);
        foreach (var (attribute, binding) in (ReadOnlySpan<(uint, uint)>)[(VertexAttribute.BoneWeights, VertexAttribute.BoneWeights), (VertexAttribute.Bones, VertexAttribute.BoneWeights), (VertexAttribute.ObjectSlot, VertexAttribute.ObjectSlot)])
        {
            gl.VertexArrayAttribBinding(bendingArray, attribute, binding);
            gl.EnableVertexArrayAttrib(bendingArray, attribute);
        }
        gl.VertexArrayBindingDivisor(bendingArray, VertexAttribute.ObjectSlot, 1);
    }

    /// <summary>Like the plain array, but for what moves: that stands together in one buffer.</summary>
    void ArrangeSkinned()
    {
        var gl = GraphicsDevice.Gl;
        if (skinnedArray == 0)
        {
            gl.CreateVertexArrays(1, out skinnedArray);
            gl.VertexArrayElementBuffer(skinnedArray, indexBuffer);
            ObjectRecords.Arrange(skinnedArray);
        }
        Arrange(skinnedArray);
        var at = 0u;
        for (var i = VertexAttribute.Position; i <= VertexAttribute.Tangent; i++)
            if (streams[i] is { Count: > 0 } stream)
            {
                gl.VertexArrayAttribFormat(skinnedArray, i, stream.Width, VertexAttribType.Float, false, at);
                gl.VertexArrayAttribBinding(skinnedArray, i, VertexAttribute.Position);
                at += (uint)(stream.Width * sizeof(float));
            }
    }

    /// <summary>Becomes another mesh with vertices that were moved.</summary>
    internal void CopyPose(Mesh mesh, ReadOnlySpan<float> moved)
    {
        VertexCount = mesh.VertexCount;
        var (stride, at) = (mesh.SkinWidth, 0);
        for (var i = 0u; i < streams.Length; i++)
        {
            var own = mesh.StreamOf(i, out var width);
            if (own.IsEmpty)
                continue;
            var floats = own.ToArray();
            if (i <= VertexAttribute.Tangent)
            {
                for (var v = 0; v < VertexCount; v++)
                    moved.Slice(v * stride + at, width).CopyTo(floats.AsSpan(v * width));
                at += width;
            }
            Write(i, width, floats);
        }
        SubMeshCount = mesh.SubMeshCount;
        for (var i = 0; i < SubMeshCount; i++)
            SetIndices(mesh.IndicesOf(i), mesh.TopologyOf(i), i, updateBounds: false);
        RecalculateBounds();
    }
}
