namespace VeltEngine.Entities;

/// <summary>Sorts the entities whose meshes are moved by bones into groups that are drawn in one go, once for all views of a frame.</summary>
sealed class EntityCrowds(EntityRenderer owner, EntityQuery moved) : InstanceSource
{
    readonly record struct Kind(int Mesh, int Part, int Look, RenderFilter Filter, bool IsMirrored);

    /// <summary>So many groups may stay for those who come back.</summary>
    const int MostEmpty = 64;

    readonly Dictionary<Kind, CrowdGroup> groups = [];
    readonly List<CrowdGroup> filled = [];
    (int Frame, int Bones, int Entities) sortedFor = (-1, -1, -1);

    public override void Collect(in CullingParameters view, in Frustum frustum, CullingResults into)
    {
        var now = (Time.FrameCount, SkinMatrices.Version, owner.Store.Version);
        if (sortedFor != now)
        {
            sortedFor = now;
            Sort();
        }
        foreach (var group in filled)
            if ((view.CullingMask & 1 << group.Filter.Layer) != 0 && !(view.ForShadows && group.Filter.Shadows == ShadowCasting.Off))
                into.Add(group, view, frustum);
    }

    void Sort()
    {
        foreach (var group in filled)
            group.Clear();
        if (groups.Count > filled.Count + MostEmpty)
            groups.Clear();
        filled.Clear();
        foreach (var chunk in moved)
        {
            var filter = chunk.Shared<RenderFilter>();
            var bounds = chunk.Column<WorldRenderBounds>();
            var looks = chunk.Column<MeshMaterial>();
            var places = chunk.Column<LocalToWorld>();
            var bones = chunk.Column<SkinPlace>();
            foreach (var i in chunk)
            {
                ref readonly var look = ref looks[i];
                // Who has no pose yet is not seen.
                if (bones[i].First < 0 || owner.MeshOf(look.Mesh) is not { } mesh || owner.MaterialOf(look.Material) is not { } material)
                    continue;
                // The materials that are left over lie on the last part: fur lies above a skin.
                var kind = new Kind(mesh.InstanceId, Math.Min(look.SubMesh, mesh.SubMeshCount - 1), material.Likeness, filter, places[i].Value.Determinant < 0);
                if (!groups.TryGetValue(kind, out var group))
                    groups.Add(kind, group = new(mesh, kind.Part, filter, kind.IsMirrored));
                if (group.Members.Count == 0)
                    filled.Add(group);
                group.Members.Add(new(bounds[i].Value, bones[i].First, material));
            }
        }
    }
}
