using System.Runtime.InteropServices;

namespace VeltEngine.Entities;

/// <summary>Sorts the entities whose meshes are moved by bones into groups that are drawn in one go, once for all views of a frame.</summary>
sealed class EntityCrowds(EntityRenderer owner, EntityQuery moved) : InstanceSource
{
    readonly record struct Kind(int Mesh, int Part, int Look, RenderFilter Filter, bool IsMirrored);

    /// <summary>So many groups may stay for those who come back.</summary>
    const int MostEmpty = 64;

    readonly Dictionary<Kind, CrowdGroup> groups = [];
    readonly List<CrowdGroup> filled = [];
    readonly Stack<CrowdGroup> spare = [];
    readonly List<(CrowdGroup Group, CrowdMember Member)> found = [];

    /// <summary>Where each one was in the last frame: few go elsewhere.</summary>
    readonly List<(Kind Kind, CrowdGroup Group)> known = [];
    readonly List<Bounds> boxes = [];
    CrowdMember[] members = [];
    CrowdSlot[] slots = [];
    byte[] bands = [];
    (int Frame, int Bones, int Entities) sortedFor = (-1, -1, -1);

    public override void Collect(in CullingParameters view, in Frustum frustum, CullingResults into)
    {
        var now = (Time.FrameCount, SkinMatrices.Version, owner.Store.Version);
        if (sortedFor != now)
        {
            sortedFor = now;
            Sort();
        }
        var isLooked = false;
        foreach (var group in filled)
        {
            if ((view.CullingMask & 1 << group.Filter.Layer) == 0 || view.ForShadows && group.Filter.Shadows == ShadowCasting.Off)
                continue;
            if (!isLooked)
                Look(view, frustum);
            isLooked = true;
            into.Add(group, bands);
        }
    }

    /// <summary>Finds out once for all parts of a body whether the view holds them, and how far away.</summary>
    void Look(in CullingParameters view, in Frustum frustum)
    {
        if (bands.Length < boxes.Count)
            bands = new byte[boxes.Count * 2];
        var row = view.Camera.WorldToCamera.GetRow(2);
        var all = CollectionsMarshal.AsSpan(boxes);
        for (var i = 0; i < all.Length; i++)
            bands[i] = (byte)(!frustum.Touches(all[i]) ? DepthBand.Count : view.ForShadows ? 0 : DepthBand.Of(DepthBand.DepthOf(row, all[i].Center)));
    }

    void Sort()
    {
        if (groups.Count > filled.Count + MostEmpty)
            LetEmptyGo();
        foreach (var group in filled)
            group.Count = 0;
        filled.Clear();
        boxes.Clear();
        var (body, isMirrored) = (-1, false);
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
                if (bones[i].First != body)
                    (body, isMirrored) = (bones[i].First, places[i].Value.Determinant < 0);
                // The materials that are left over lie on the last part: fur lies above a skin.
                var kind = new Kind(mesh.InstanceId, Math.Min(look.SubMesh, mesh.SubMeshCount - 1), material.Likeness, filter, isMirrored);
                var group = GroupOf(kind, mesh);
                if (group.Count++ == 0)
                    filled.Add(group);
                // The parts of a body mostly stand side by side.
                if (boxes.Count == 0 || !bounds[i].Value.Equals(boxes[^1]))
                    boxes.Add(bounds[i].Value);
                found.Add((group, new(boxes.Count - 1, bones[i].First, bounds[i].Value.Center, material)));
            }
        }
        Place();
    }

    CrowdGroup GroupOf(in Kind kind, Mesh mesh)
    {
        if (found.Count < known.Count && known[found.Count] is var last && last.Kind == kind)
            return last.Group;
        if (!groups.TryGetValue(kind, out var group))
        {
            groups.Add(kind, group = spare.TryPop(out var free) ? free : new());
            group.Begin(mesh, kind.Part, kind.Filter, kind.IsMirrored);
        }
        if (found.Count < known.Count)
            known[found.Count] = (kind, group);
        else
            known.Add((kind, group));
        return group;
    }

    /// <summary>Lays those of a group side by side.</summary>
    void Place()
    {
        if (members.Length < found.Count)
            (members, slots) = (new CrowdMember[found.Count * 2], new CrowdSlot[found.Count * 2]);
        var next = 0;
        foreach (var group in filled)
        {
            var first = next;
            next += group.Count;
            group.Place(members, slots, first);
        }
        foreach (ref readonly var one in CollectionsMarshal.AsSpan(found))
            one.Group.Add(one.Member);
        // Nobody's material is kept for his place's sake.
        Array.Clear(members, next, members.Length - next);
        found.Clear();
    }

    void LetEmptyGo()
    {
        known.Clear();
        foreach (var (kind, group) in groups)
            if (group.Count == 0)
            {
                groups.Remove(kind);
                group.End();
                spare.Push(group);
            }
    }
}
