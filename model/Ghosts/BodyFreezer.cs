using System.Runtime.InteropServices;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Makes one mesh of all that bones move of a body, as it stands.</summary>
static class BodyFreezer
{
    static readonly List<CombineInstance> parts = [];
    static readonly List<Mesh> pieces = [];

    /// <param name="into">against the place of the body</param>
    /// <returns>false for one without a skin</returns>
    public static bool Freeze(ModelGoCompBase body, Mesh into)
    {
        if (body.ModelScenode is ZModelScenode { Skin: { } skin })
        {
            skin.BakeMesh(into);
            return true;
        }
        var back = Matrix4x4.Trs(body.Position, body.Rotation, Vector3.One).Inverse;
        foreach (var renderer in body.Model.RenderComp?.Renderers ?? [])
            if (renderer?.ZModelScenode is ECSZModelScenode part && part.GetMesh() is { BindPoses.Length: > 0 } mesh)
            {
                var frozen = new Mesh();
                pieces.Add(frozen);
                if (ECSModelResourceManager.TryFreeze(part.ECSUid, mesh, frozen, out var place))
                    for (var i = 0; i < mesh.SubMeshCount; i++)
                        parts.Add(new() { Mesh = frozen, SubMesh = i, Transform = back * place });
            }
        var isSeen = parts.Count > 0;
        if (isSeen)
            into.Combine(CollectionsMarshal.AsSpan(parts), mergeSubMeshes: true, useTransforms: true);
        foreach (var piece in pieces)
            VeltObject.Destroy(piece);
        pieces.Clear();
        parts.Clear();
        return isSeen;
    }
}
