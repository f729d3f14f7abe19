/*
 * Gathers the kinds of things in a land and then writes them, with their effects, as one block of
 * bytes. AddKind and IndexOf fill the shared tables of distances, renderers, materials, turns and
 * assets, and must be done before the first byte is written, since the rows refer to each other by
 * index. Templates, levels and transforms follow the order of the land's things, which alone ties
 * their rows together. A missing model, material or effect ends the build with a ContentException.
 */
using System.Text;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>
/// Writes the file that the client streams a land's things from. All things of a kind share meshes, materials and the distances
/// at which their levels end; each has its own places in the tables of levels, renderers and transforms.
/// </summary>
sealed class StreamedObjects
{
    const int Version = 15, FewestLevels = 1, MostAssets = ushort.MaxValue;
    const string Layer = "Default";
    const byte Effect = 2;

    /// <summary>Metres that an effect may fill.</summary>
    const float EffectSize = 8;

    /// <summary>Turning is told in degrees for a frame of this many in a second.</summary>
    const float FramesPerSecond = 60;

    /// <summary>Lower things throw no shadow that anyone would see.</summary>
    const float LowestCaster = 0.8f;

    /// <summary>Lower things are part of the ground and lie as it does.</summary>
    const float HighestSlab = 0.3f;

    readonly Landscape land;
    readonly SourceView build;
    readonly Dictionary<string, Kind> kinds = [];
    /// <summary>
    /// The number of each address, which is its position in assetTable plus one.
    /// </summary>
    readonly Dictionary<string, int> assets = [];
    readonly List<(string Address, bool IsMesh)> assetTable = [];
    readonly List<float> levelEnds = [];
    /// <summary>
    /// One row for each level of each kind. Rotation is an index into turns, or -1 for what stands
    /// still.
    /// </summary>
    readonly List<(ushort Mesh, int FirstMaterial, int Materials, ushort Settings, short Rotation)> renderers = [];
    /// <summary>
    /// Asset numbers; each renderer owns a run of them, given by its first index and count.
    /// </summary>
    readonly List<int> materials = [];
    readonly List<Vector3> turns = [];

    StreamedObjects(Landscape land, SourceView build) => (this.land, this.build) = (land, build);

    /// <param name="FirstEnd">Of its distances.</param>
    /// <param name="FirstRenderer">Each level has one renderer.</param>
    readonly record struct Kind(int FirstEnd, int FirstRenderer, int Levels, Bounds Bounds);

    public static byte[] Write(Landscape land, SourceView build) => new StreamedObjects(land, build).Write();

    byte[] Write()
    {
        // A kind is added at its first thing, so later things reuse its rows.
        foreach (var thing in land.Things)
            if (!kinds.ContainsKey(thing.Prop))
                kinds.Add(thing.Prop, AddKind(thing.Prop));
        // The list has to be made here and not lazily: IndexOf adds the effects to the asset
        // table, which is counted next and written further down.
        var effects = land.Things.SelectMany(thing => land.Prop(thing.Prop).Effects.Select(effect => (Thing: thing, Effect: effect, Asset: IndexOf(EffectOf(effect), false)))).ToList();
        // Numbers were already cast to ushort while gathering; throwing here keeps wrapped ones
        // out of the file.
        if (assetTable.Count > MostAssets)
            throw new ContentException(land.File, $"its things need {assetTable.Count} meshes and materials, the client counts to {MostAssets}");

        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes, Encoding.UTF8);
        into.Write(Version);
        into.Write(land.Settings.CloudLevel);
        into.Write(0u);     // no set of what can be seen from where
        into.Write(0);      // layers
        WriteTemplates(into);
        WriteAll(into, levelEnds, into.Write);
        WriteLevels(into);
        WriteTransforms(into);
        // A row has no fixed length: the first material is left out where a renderer has none.
        WriteAll(into, renderers, renderer =>
        {
            into.Write(renderer.Mesh);
            into.Write((ushort)renderer.Materials);
            if (renderer.Materials > 0)
                into.Write(renderer.FirstMaterial);
            into.Write(renderer.Rotation);
            into.Write(renderer.Settings);
        });
        WriteAll(into, materials, into.Write);
        // Effects carry on where the templates stop: with 3 things, which have 1 to 3, the first
        // effect gets 4.
        var uuid = (uint)land.Things.Count;
        WriteAll(into, effects, row => WriteEffect(into, ++uuid, row.Thing, row.Effect, row.Asset));
        into.Write(0);      // scene objects
        WriteAll(into, turns, turn =>
        {
            // 90 degrees a second become 1.5 a frame.
            ColliderMesh.Write(into, turn * (1 / FramesPerSecond));
            into.Write(true);
            // Two unit matrices of 4 by 4: the diagonal is at 0, 5, 10 and 15.
            for (var matrix = 0; matrix < 2; matrix++)
                for (var i = 0; i < 16; i++)
                    into.Write(i % 5 == 0 ? 1f : 0f);
        });
        into.Write(0);      // groups with a stand-in
        WriteAll(into, assetTable, asset =>
        {
            into.Write(asset.Address);
            into.Write((byte)(asset.IsMesh ? 1 : 0));
        });
        into.Write(0);      // densities of texels
        return bytes.ToArray();
    }

    Kind AddKind(string name)
    {
        var prop = land.Prop(name);
        var model = ModelOf(prop.Address);
        // Takes the lengths of the lists before they grow, as these are where the kind's own rows
        // will start. The bounds of the finest level serve for all levels.
        var kind = new Kind(levelEnds.Count, renderers.Count, prop.LevelEnds.Length, model.BoundsOf($"{name}_lod0"));
        if (kind.Levels < FewestLevels)
            throw new ContentException(model.File, "it has no levels");
        levelEnds.AddRange(prop.LevelEnds);
        short rotation = -1;
        if (prop.Turn != Vector3.Zero)
        {
            // One entry for a kind that turns, shared by its levels.
            rotation = (short)turns.Count;
            turns.Add(prop.Turn);
        }
        for (var level = 0; level < kind.Levels; level++)
        {
            var (mesh, parts) = model.Find($"{name}_lod{level}");
            // Has to come before the materials are added, since their count is the start of this
            // level's run.
            renderers.Add(((ushort)IndexOf(mesh, true), materials.Count, parts.Count, SettingsOf(prop), rotation));
            materials.AddRange(parts.Select(part => IndexOf(MaterialOf(model, part), false)));
        }
        return kind;
    }

    ModelSource ModelOf(string address)
    {
        try
        {
            // Only a FormatException is turned into an error that names the land's file; others
            // pass as they are.
            return build.Model(address);
        }
        catch (FormatException e)
        {
            throw new ContentException(land.File, e.Message);
        }
    }

    string MaterialOf(ModelSource model, string part) =>
        build.Reference($"lands/{part}", AssetKind.Material) != null ? $"lands/{part}" : throw new ContentException(model.File, $"there is no material lands/{part}");

    // Bits 0 to 4 layer, 6 and 7 shadow casting, 8 receives shadows. The shadow of what turns would stand still where shadows are kept.
    static ushort SettingsOf(PropSettings prop) =>
        (ushort)(LayerMask.NameToLayer(Layer) | (prop.Height >= LowestCaster && prop.Turn == Vector3.Zero ? 1 << 6 : 0) | 1 << 8);

    string EffectOf(PropEffect effect) =>
        build.Reference(effect.Template, AssetKind.Template) != null ? effect.Template : throw new ContentException(land.File, $"there is no effect {effect.Template}");

    static void WriteEffect(BinaryWriter into, uint uuid, in PlacedThing thing, PropEffect effect, int asset)
    {
        // Models are mirrored as they come in.
        var at = effect.Position;
        // The offset is turned and scaled with its thing: (1, 0, 3) at yaw 0 and scale 2 lands at
        // (-2, 0, 6) from it.
        var place = thing.Position + Quaternion.Euler(0, thing.Yaw, 0) * new Vector3(-at.X, at.Y, at.Z) * thing.Scale;
        into.Write(uuid);
        ColliderMesh.Write(into, place);
        ColliderMesh.Write(into, Vector3.One * EffectSize * thing.Scale);
        ColliderMesh.Write(into, place);
        // The wind blows the same way for all.
        ColliderMesh.Write(into, Vector3.Zero);
        ColliderMesh.Write(into, Vector3.One * thing.Scale);
        into.Write((ushort)asset);
        into.Write(effect.Distance);
        into.Write(Effect);
    }

    /// <summary>Number 0 is nobody's.</summary>
    int IndexOf(string address, bool isMesh)
    {
        // The same address gets the same number again. The first call for it decides whether it
        // counts as a mesh.
        if (!assets.TryGetValue(address, out var index))
        {
            assetTable.Add((address, isMesh));
            assets.Add(address, index = assetTable.Count);
        }
        return index;
    }

    void WriteTemplates(BinaryWriter into)
    {
        // Level is a running start in the table of levels: things with 3, 2 and 4 levels start at
        // 0, 3 and 5. WriteLevels has to go through the things in the same order.
        var (uuid, level) = (1u, 0);
        into.Write(land.Things.Count);
        foreach (var thing in land.Things)
        {
            var kind = kinds[thing.Prop];
            var bounds = Place(kind.Bounds, thing);
            into.Write(uuid++);
            ColliderMesh.Write(into, bounds.Center);
            // Extents are halves, the file takes whole sides.
            ColliderMesh.Write(into, bounds.Extents * 2);
            into.Write((ushort)kind.Levels);
            into.Write(level);
            into.Write(kind.FirstEnd);
            into.Write(thing.Scale);
            into.Write((byte)0);
            level += kind.Levels;
        }
    }

    /// <summary>
    /// Writes two tables of equal length. In the first, each level has one entry, the row of the
    /// same index in the second; that row names the thing and the renderer. Two things of a kind
    /// with 2 levels, whose renderers start at 0, give (0, 0), (0, 1), (1, 0), (1, 1).
    /// </summary>
    void WriteLevels(BinaryWriter into)
    {
        var count = land.Things.Sum(thing => kinds[thing.Prop].Levels);
        into.Write(count);
        for (var level = 0; level < count; level++)
        {
            into.Write((ushort)1);
            into.Write(level);
        }
        into.Write(count);
        for (var i = 0; i < land.Things.Count; i++)
        {
            var kind = kinds[land.Things[i].Prop];
            for (var level = 0; level < kind.Levels; level++)
            {
                into.Write(i);
                into.Write(kind.FirstRenderer + level);
            }
        }
    }

    void WriteTransforms(BinaryWriter into) => WriteAll(into, land.Things, thing =>
    {
        // The height is that of the kind, whatever the scale of the thing, so all things of a kind
        // are treated alike.
        var (place, angles) = land.Prop(thing.Prop).Height < HighestSlab ? Laid(thing) : (thing.Position, new(0, thing.Yaw, 0));
        ColliderMesh.Write(into, place);
        ColliderMesh.Write(into, Vector3.One * thing.Scale);
        ColliderMesh.Write(into, angles);
    });

    /// <summary>On the drawn ground instead of the true one, and tilted with it.</summary>
    (Vector3 Place, Vector3 Angles) Laid(PlacedThing thing)
    {
        const float reach = 1;
        var at = thing.Position;
        // Rise is how far the thing was placed above the true ground at the nearest whole metre.
        // Its clamped value goes on top of the drawn ground: 0 becomes 0.03, 0.05 stays and 0.2
        // becomes 0.06.
        float drawn = GroundMesh.HeightAt(land.Heights, at.X, at.Z), rise = thing.Position.Y - land.Heights[(int)MathF.Round(at.X), (int)MathF.Round(at.Z)];
        // Height differences across 2 metres each way. Ground that climbs 1 metre for each metre
        // east gives (-2, 2, 0) before it is normalized.
        var normal = new Vector3(GroundMesh.HeightAt(land.Heights, at.X - reach, at.Z) - GroundMesh.HeightAt(land.Heights, at.X + reach, at.Z), 2 * reach,
            GroundMesh.HeightAt(land.Heights, at.X, at.Z - reach) - GroundMesh.HeightAt(land.Heights, at.X, at.Z + reach)).Normalized;
        // The yaw on the right acts first, about the upright axis, and the tilt afterwards;
        // swapped, the yaw would swing the tilt away from the slope.
        return (new(at.X, drawn + Math.Clamp(rise, 0.03f, 0.06f), at.Z), (Quaternion.FromToRotation(Vector3.Up, normal) * Quaternion.Euler(0, thing.Yaw, 0)).EulerAngles);
    }

    static void WriteAll<T>(BinaryWriter into, IReadOnlyList<T> items, Action<T> write)
    {
        into.Write(items.Count);
        foreach (var item in items)
            write(item);
    }

    /// <summary>
    /// The upright box around a turned one. Only yaw turns it, so its height just scales: half
    /// sides (3, 1, 1) at yaw 90 become (1, 1, 3).
    /// </summary>
    static Bounds Place(Bounds local, PlacedThing thing)
    {
        var turn = Quaternion.Euler(0, thing.Yaw, 0);
        Vector3 right = turn * Vector3.Right, forward = turn * Vector3.Forward, e = local.Extents;
        return new()
        {
            Center = thing.Position + turn * local.Center * thing.Scale,
            Extents = new Vector3(Math.Abs(right.X) * e.X + Math.Abs(forward.X) * e.Z, e.Y, Math.Abs(right.Z) * e.X + Math.Abs(forward.Z) * e.Z) * thing.Scale,
        };
    }
}
