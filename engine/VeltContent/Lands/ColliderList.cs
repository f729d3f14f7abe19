/*
 * Writes one binary list of static bodies, which Build hands over as a text asset. Write puts down
 * the number of bodies, then the walls, the water if the land has any, and a body for each kind of
 * prop, and closes with a tag for each body and the addresses of the collision meshes. Nothing in
 * the stream marks where a part begins, so the order of the calls is the format. Mesh numbers,
 * tags and addresses follow the order of one array, which ties the three together.
 */
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>The static bodies of a land: walls in the air round it, the water's surface, and one for each kind of prop with a collider at every place, and for what feet stand on there.</summary>
sealed class ColliderList(Landscape land) : ContentSource(land.File, $"{land.ColliderFolder}/colliders")
{
    public override string Folder => land.TerrainFolder;

    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Text)];

    public override string OriginIn(SourceView build) => land.ThingsIn(build.Store);

    public override IEnumerable<BuiltAsset> Build(SourceView build) => [new(Address, AssetKind.Text, Write())];

    byte[] Write()
    {
        // One body holds all places of a prop. A prop with footing but no collider drops out here,
        // so it gets no footing body either.
        var solid = land.Things.GroupBy(thing => land.Prop(thing.Prop)).Where(kind => kind.Key.HasCollider).ToArray();
        // Nobody runs up a tree.
        (string Address, string Tag, string Layer, PlacedThing[] Things)[] kinds =
        [
            .. solid.Select(kind => (kind.Key.Address, kind.Key.Tag, kind.Key.Tag == "Trunk" ? "Block" : "Default", kind.ToArray())),
            .. solid.Where(kind => kind.Key.HasFooting).Select(kind => (kind.Key.Address + ModelSource.FootingSuffix, "", "Footing", kind.ToArray())),
        ];
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes);
        // The walls are always there. Three props with colliders, one of them with footing, make 4
        // kinds and, with water, 2 + 4 = 6 bodies.
        var others = land.HasWater ? 2 : 1;
        into.Write(others + kinds.Length);
        WriteWalls(into);
        if (land.HasWater)
            WriteWater(into);
        // The place in the array is the mesh's number, so the addresses below have to be written
        // in the same order.
        for (var mesh = 0; mesh < kinds.Length; mesh++)
            WriteKind(into, mesh, kinds[mesh].Things, kinds[mesh].Layer);
        // One tag for each body, then the meshes by their numbers.
        for (var i = 0; i < others; i++)
            into.Write("");
        foreach (var kind in kinds)
            into.Write(kind.Tag);
        foreach (var kind in kinds)
            into.Write(kind.Address + ".pmesh");
        return bytes.ToArray();
    }

    /// <summary>Nobody walks or flies off the land.</summary>
    void WriteWalls(BinaryWriter into)
    {
        // Both are half sizes. The west wall has its middle at -10 and reaches 10 either way, from
        // -20 to 0, so its inner face stands on the land's edge. Along the edge it is twice as
        // long as the land, which closes the corners.
        const float thickness = 10, height = 2000;
        float width = land.Width, depth = land.Depth;
        WriteBody(into);
        into.Write(4);
        foreach (var (middle, half) in new[]
        {
            (new Vector3(-thickness, 0, depth / 2), new Vector3(thickness, height, depth)), (new(width + thickness, 0, depth / 2), new(thickness, height, depth)),
            (new(width / 2, 0, -thickness), new(width, height, thickness)), (new(width / 2, 0, depth + thickness), new(width, height, thickness)),
        })
        {
            WritePlace(into, middle, 0, "AirWall");
            ColliderMesh.Write(into, half);
        }
        WriteCounts(into, 0, 0, 0, 0);
    }

    void WriteWater(BinaryWriter into)
    {
        const float thickness = 0.1f;
        WriteBody(into);
        into.Write(1);
        // The middle lies half the thickness below the level, so the top of the box is the water's
        // surface.
        WritePlace(into, new(land.Width / 2f, land.Settings.Water.Level - thickness / 2, land.Depth / 2f), 0, "Water");
        ColliderMesh.Write(into, new(land.Width / 2f, thickness / 2, land.Depth / 2f));
        WriteCounts(into, 0, 0, 0, 0);
    }

    static void WriteKind(BinaryWriter into, int mesh, PlacedThing[] things, string layer)
    {
        WriteBody(into);
        // Each body has five counts, each ahead of its own shapes. Boxes take the first, as for
        // the walls, and meshes the fourth, so three zeros go before them and one after.
        WriteCounts(into, 0, 0, 0, things.Length);
        foreach (var thing in things)
        {
            WritePlace(into, thing.Position, thing.Yaw, layer);
            into.Write(mesh);
            ColliderMesh.Write(into, Vector3.One * thing.Scale);
        }
        WriteCounts(into, 0);
    }

    static void WriteBody(BinaryWriter into)
    {
        into.Write(true);
        into.Write(false);
        ColliderMesh.Write(into, Vector3.Zero);
        Write(into, Quaternion.Identity);
    }

    static void WritePlace(BinaryWriter into, Vector3 position, float yaw, string layer)
    {
        var group = (ushort)LayerMask.NameToLayer(layer);
        ColliderMesh.Write(into, position);
        Write(into, Quaternion.Euler(0, yaw, 0));
        into.Write(group);
        into.Write(group);
        into.Write(false);
    }

    static void WriteCounts(BinaryWriter into, params ReadOnlySpan<int> counts)
    {
        foreach (var count in counts)
            into.Write(count);
    }

    static void Write(BinaryWriter into, Quaternion q)
    {
        into.Write(q.X);
        into.Write(q.Y);
        into.Write(q.Z);
        into.Write(q.W);
    }
}
