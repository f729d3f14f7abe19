/*
 * Turns lists of records into the binary scene that EntityManager.Setup reads. Write puts the
 * sections out one after the other, the lists each as a count and their items; no names or offsets
 * go with them, so the order and width of the fields are the format. The levels of things are
 * flattened into lists that run in step with each other. IndexOf collects asset names on the way,
 * and they are written near the end.
 */
using System.Text;

namespace StreamedFiles;

/// <summary>Writes a "conf.bytes" with whatever a test wants in it.</summary>
sealed class StreamFile
{
    /// <param name="LevelEnds">One level for each, which shows the mesh of the same place in <paramref name="Meshes"/>.</param>
    public record struct Thing(uint Uuid, Vector3 Position, float Scale, float[] LevelEnds, string[] Meshes, string Material, byte Bits = 0, ushort Settings = 9, short Rotation = -1);
    public record struct Layer(byte Kind, uint Token, uint[] Members, Vector3 Center, float Radius, short InternalToken);
    public record struct Raw(uint Uuid, Vector3 Position, string Template, ushort Distance, byte Type);
    public record struct Group(int Proxy, uint[] Children, float Distance, Vector3 Center, uint Token);

    readonly List<string> assets = [];
    readonly HashSet<string> meshes = [];

    public float CloudHeight { get; init; }
    public List<Thing> Things { get; init; } = [];
    public List<Layer> Layers { get; init; } = [];
    public List<Raw> Raws { get; init; } = [];
    public List<(uint Uuid, ushort Id, bool IsVisible)> SceneObjects { get; init; } = [];
    public List<(Vector3 Speed, bool Self)> Rotations { get; init; } = [];
    public List<Group> Groups { get; init; } = [];

    public byte[] Write()
    {
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes, Encoding.UTF8);
        into.Write(15);
        into.Write(CloudHeight);
        into.Write(0);
        All(Layers, layer =>
        {
            into.Write(layer.Kind);
            into.Write(layer.Token);
            All(layer.Members, into.Write);
            Vector(layer.Center);
            into.Write(layer.Radius);
            // For other kinds the field is left out altogether, so an InternalToken given there
            // has no effect.
            if (layer.Kind is 2 or 4 or 5)
                into.Write(layer.InternalToken);
        });
        // Place of a thing's first level in the flattened lists: with three levels each, things
        // get 0, 3 and 6. This fits the meshes too only while a thing has as many Meshes as
        // LevelEnds.
        var first = 0;
        All(Things, thing =>
        {
            into.Write(thing.Uuid);
            Vector(thing.Position);
            Vector(Vector3.One * 2 * thing.Scale);
            into.Write((ushort)thing.LevelEnds.Length);
            if (thing.LevelEnds.Length > 0)
                into.Write(first);
            into.Write(first);
            into.Write(thing.Scale);
            into.Write(thing.Bits);
            first += thing.LevelEnds.Length;
        });
        // One entry for each mesh in the order of the things, so the lists made from it line up
        // entry by entry.
        var levels = Things.SelectMany((thing, i) => thing.Meshes.Select(mesh => (Thing: thing, Place: i, Mesh: mesh))).ToList();
        All(Things.SelectMany(thing => thing.LevelEnds).ToList(), into.Write);
        var renderer = 0;
        All(levels, _ =>
        {
            into.Write((ushort)1);
            into.Write(renderer++);
        });
        // Starts again because each list numbers the same levels: two things of two levels give
        // (0, 0), (0, 1), (1, 2), (1, 3) here.
        renderer = 0;
        All(levels, level =>
        {
            into.Write(level.Place);
            into.Write(renderer++);
        });
        All(Things, thing =>
        {
            Vector(thing.Position);
            Vector(Vector3.One * thing.Scale);
            Vector(default);
        });
        renderer = 0;
        All(levels, level =>
        {
            into.Write((ushort)IndexOf(level.Mesh, true));
            into.Write((ushort)1);
            into.Write(renderer++);
            into.Write(level.Thing.Rotation);
            into.Write(level.Thing.Settings);
        });
        // Once for each level, not each thing, to stay in step with the list above. The index
        // takes four bytes here, but two there.
        All(levels, level => into.Write(IndexOf(level.Thing.Material, false)));
        All(Raws, raw =>
        {
            into.Write(raw.Uuid);
            Vector(raw.Position);
            Vector(Vector3.One);
            Vector(raw.Position);
            Vector(default);
            Vector(Vector3.One);
            into.Write((ushort)IndexOf(raw.Template, false));
            into.Write(raw.Distance);
            into.Write(raw.Type);
        });
        All(SceneObjects, o =>
        {
            into.Write(o.Uuid);
            into.Write(o.Id);
            into.Write(o.IsVisible);
        });
        All(Rotations, turn =>
        {
            Vector(turn.Speed);
            into.Write(turn.Self);
            // Two identity matrices: of the 16 places, 0, 5, 10 and 15 are the diagonal.
            for (var matrix = 0; matrix < 2; matrix++)
                for (var i = 0; i < 16; i++)
                    into.Write(i % 5 == 0 ? 1f : 0);
        });
        All(Groups, group =>
        {
            into.Write(group.Proxy);
            All(group.Children, into.Write);
            into.Write(group.Distance);
            Vector(group.Center);
            into.Write((byte)0);
            into.Write(group.Token);
        });
        // Must come after the things and raws, whose IndexOf calls fill this list.
        All(assets, asset =>
        {
            into.Write(asset);
            into.Write((byte)(meshes.Contains(asset) ? 1 : 0));
        });
        into.Write(0);
        return bytes.ToArray();

        void Vector(Vector3 v)
        {
            into.Write(v.X);
            into.Write(v.Y);
            into.Write(v.Z);
        }

        // An empty list still writes its count of 0. Where into.Write itself is passed, T picks
        // the overload and with it the width of an item.
        void All<T>(IReadOnlyCollection<T> items, Action<T> write)
        {
            into.Write(items.Count);
            foreach (var item in items)
                write(item);
        }
    }

    /// <summary>
    /// Counts from 1 in the order of first use, so 0 is never returned. An asset once asked for as
    /// a mesh stays marked as one.
    /// </summary>
    int IndexOf(string asset, bool isMesh)
    {
        if (!assets.Contains(asset))
            assets.Add(asset);
        if (isMesh)
            meshes.Add(asset);
        return assets.IndexOf(asset) + 1;
    }
}
