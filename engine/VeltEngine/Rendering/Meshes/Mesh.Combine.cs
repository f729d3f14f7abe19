/*
 * Builds one mesh out of parts of others. Combine first adds up the sizes, then lets CombineStream
 * fill each vertex stream, and last walks the parts again for indices, bone weights and bind
 * poses. Both walks take the parts in the same order, and the running offsets for vertices and
 * poses rest on that.
 */
using System.Buffers;

namespace VeltEngine;

public sealed partial class Mesh
{
    /// <summary>
    /// Becomes the parts, one after another. Vertices, bind poses and bone numbers are appended and never merged, so
    /// that bones still go with the poses of their part.
    /// </summary>
    public void Combine(ReadOnlySpan<CombineInstance> parts, bool mergeSubMeshes, bool useTransforms)
    {
        // Comes before the parts are read and the counts are added up, so this mesh must not be
        // one of its own parts.
        Clear();
        var (indexCount, poseCount, weightCount) = (0, 0, 0);
        foreach (var part in parts)
        {
            // All vertices of the part's mesh, even those its submesh does not use; a mesh given
            // twice is stored twice.
            VertexCount += part.Mesh.VertexCount;
            indexCount += part.Mesh.IndicesOf(part.SubMesh).Length;
            poseCount += part.Mesh.BindPoses.Length;
            weightCount += part.Mesh.weightCount;
        }
        for (var attribute = 0u; attribute < streams.Length; attribute++)
            CombineStream(attribute, parts, useTransforms);

        SubMeshCount = mergeSubMeshes ? 1 : Math.Max(parts.Length, 1);
        var indices = ArrayPool<int>.Shared.Rent(indexCount);
        var poses = new Matrix4x4[poseCount];
        var weights = BeginWeights(weightCount);
        var first = 0;
        (indexCount, poseCount, weightCount) = (0, 0, 0);
        for (var i = 0; i < parts.Length; i++)
        {
            var part = parts[i];
            // If the first part has 4 vertices, index 2 of the second becomes 6.
            foreach (var index in part.Mesh.IndicesOf(part.SubMesh))
                indices[indexCount++] = index + first;
            foreach (ref readonly var weight in part.Mesh.WeightsOf(SkinQuality.FourBones))
                weights[weightCount++] = Shift(weight, poseCount);
            part.Mesh.BindPoses.CopyTo(poses, poseCount);
            // Raised only after the part's weights and poses have used it as their offset.
            poseCount += part.Mesh.BindPoses.Length;
            first += part.Mesh.VertexCount;
            // When merging, indices gather until the last part, whose topology then goes for all.
            if (mergeSubMeshes && i < parts.Length - 1)
                continue;
            SetIndices<int>(indices.AsSpan(0, indexCount), part.Mesh.TopologyOf(part.SubMesh), mergeSubMeshes ? 0 : i, false);
            indexCount = 0;
        }
        ArrayPool<int>.Shared.Return(indices);
        BindPoses = poses;
        RecalculateBounds();
    }

    /// <summary>A stream that some parts lack is filled with zeros for them, colours with white.</summary>
    void CombineStream(uint attribute, ReadOnlySpan<CombineInstance> parts, bool useTransforms)
    {
        var width = 0;
        foreach (var part in parts)
        {
            part.Mesh.StreamOf(attribute, out var own);
            // The widest part decides. Narrower ones keep the fill value in the floats they lack,
            // so a colour of three floats gets 1 as its fourth.
            width = Math.Max(width, own);
        }
        if (width == 0)
            return;
        var all = Begin(attribute, width, VertexCount);
        all.Fill(attribute == VertexAttribute.Color ? 1 : 0);
        var vertex = 0;
        foreach (var part in parts)
        {
            var floats = part.Mesh.StreamOf(attribute, out var own);
            for (var i = 0; i < part.Mesh.VertexCount; i++, vertex++)
            {
                // The loop still counts the vertex, so the next part starts at the right place.
                if (floats.Length == 0)
                    continue;
                var target = all.Slice(vertex * width, width);
                floats.Slice(i * own, own).CopyTo(target);
                if (useTransforms && attribute <= VertexAttribute.Tangent)
                    Place(target, part.Transform, attribute);
            }
        }
    }

    /// <summary>
    /// Normals need the inverse transposed to stay upright on a surface that is scaled unevenly:
    /// with x doubled, (1, 1, 0) turns towards (0.5, 1, 0), not (2, 1, 0). A fourth float, as
    /// tangents may have, is left alone.
    /// </summary>
    static void Place(Span<float> v, in Matrix4x4 transform, uint attribute)
    {
        var vector = new Vector3(v[0], v[1], v[2]);
        vector = attribute == VertexAttribute.Position ? transform.MultiplyPoint3x4(vector)
            : attribute == VertexAttribute.Normal ? transform.Inverse.Transposed.MultiplyVector(vector).Normalized
            : transform.MultiplyVector(vector).Normalized;
        (v[0], v[1], v[2]) = (vector.X, vector.Y, vector.Z);
    }

    /// <summary>
    /// Changes a copy, so the part keeps its weights. After two earlier poses bone 1 becomes 3.
    /// </summary>
    static BoneWeight Shift(BoneWeight w, int by)
    {
        w.Bone0 += by;
        w.Bone1 += by;
        w.Bone2 += by;
        w.Bone3 += by;
        return w;
    }
}
