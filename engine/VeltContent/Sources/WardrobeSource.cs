/*
 * Writes the tables and textures from which characters are dressed, based on one settings file
 * that is read in the constructor. Build yields the table of names, the fits, the tones, a list of
 * bones for each mesh and compressed blocks for pictures in two sizes. The addresses come from
 * Levels, BonesOf and BlocksOf, which Assets, Build and Names share, so that the hashes in the
 * table match the assets that are built. Change an address in those helpers and not where it is
 * used.
 */
using System.Text;
using System.Text.Json;
using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Graphs;
using VeltContent.Images;
using VeltEngine;
using VeltEngine.Files;

namespace VeltContent.Sources;

/// <summary>
/// Parts of characters: where the client finds the meshes, bones and textures of each name, the lists of bones, and textures as
/// blocks that the client joins to those of whole bodies.
/// </summary>
sealed partial class WardrobeSource : ContentSource
{
    readonly WardrobeSettings settings;

    /// <summary>
    /// Read at once and not in Build, because Assets needs the parts as well.
    /// </summary>
    public WardrobeSource(string file, string address) : base(file, address) => settings = ContentJson.Read<WardrobeSettings>(file);

    /// <summary>
    /// Lists the pictures of parts with a size, each at that size and at half of it. Parts that
    /// share a picture give the same entry repeatedly, so callers remove duplicates. Just the dyes
    /// count as linear, since they hold shares and not colours.
    /// </summary>
    IEnumerable<(string Address, string File, int Side, bool IsLinear)> Blocks =>
        from part in settings.Parts.Values
        where part.Size > 0
        from picture in new[] { (Name: part.Details, IsLinear: false), (Name: part.Colors, IsLinear: false), (Name: part.Dyes, IsLinear: true) }
        where picture.Name != ""
        from side in new[] { part.Size, part.Size / 2 }
        select (BlocksOf(picture.Name, side), picture.Name, side, picture.IsLinear);

    /// <summary>
    /// Has to name the same addresses that Build yields.
    /// </summary>
    public override IEnumerable<(string, AssetKind)> Assets =>
        Blocks.Select(block => (block.Address, AssetKind.Text)).Distinct()
            .Concat(settings.Parts.Values.SelectMany(part => Levels(part).Select(mesh => (BonesOf(mesh), AssetKind.Data))).Distinct())
            .Concat([(Address, AssetKind.Text), (Beside(Adapters), AssetKind.Text), (Beside(EquipColors), AssetKind.Text)]);

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        // PathOf throws for a missing picture, so such an error comes before the first asset.
        foreach (var picture in Blocks.Select(block => block.File).Concat(TonedParts.SelectMany(part => new[] { part.Value.Colors, part.Value.Dyes })))
            build.Use(PathOf(picture));
        yield return new(Address, AssetKind.Text, Names(build));
        yield return new(Beside(Adapters), AssetKind.Text, Fits());
        // The key holds the hash of all that Tones reads: this file, then the colours and dyes of
        // each toned part. A new input of Tones belongs in it too.
        yield return new(Beside(EquipColors), AssetKind.Text, build.Store.Keep(string.Join(' ', TonedParts.SelectMany(part => new[] { part.Value.Colors, part.Value.Dyes }).Select(PathOf)
            .Prepend(File).Select(build.Store.HashOf).Prepend("tones")), Tones));
        foreach (var mesh in settings.Parts.Values.SelectMany(Levels).Distinct())
        {
            var graph = new GraphBuilder();
            // The list of bones belongs to no node, hence the index -1. A mesh for which BonesOf
            // gives null gets an empty list.
            graph.AddPart(build.ClassOf(settings.BoneList, typeof(DataAsset)), -1, new Dictionary<string, (JsonElement, IReferences)>
            {
                ["Bones"] = (JsonSerializer.SerializeToElement(build.BonesOf(mesh) ?? []), null!),
            });
            yield return new(BonesOf(mesh), AssetKind.Data, MemoryPackSerializer.Serialize(graph.Finish()));
        }
        foreach (var block in Blocks.DistinctBy(block => block.Address))
            yield return new(block.Address, AssetKind.Text, build.Store.Keep($"blocks {build.Store.HashOf(PathOf(block.File))} {block.Side} {block.IsLinear}",
                () => Compress(block.File, block.Side, block.IsLinear)));
    }

    /// <summary>
    /// Model a/hat with mesh lod and 4 levels gives a/hat/lod0 to a/hat/lod3; a part without a
    /// model has none.
    /// </summary>
    IEnumerable<string> Levels(WardrobePart part) => part.Model == "" ? [] : Enumerable.Range(0, part.Levels).Select(level => $"{part.Model}/{part.Mesh}{level}");

    const int HatKinds = 3;

    static string BonesOf(string mesh) => $"{mesh}/bones";
    static string BlocksOf(string picture, int side) => $"{picture}/blocks{side}";

    /// <summary>Two tables, for models and for textures. Each lists hashes of names with places in an array of numbers, which follows.</summary>
    byte[] Names(SourceView build)
    {
        // The pairs hold a name's hash and the index at which its numbers begin in the list of
        // values beside it.
        var (models, textures) = (new List<(uint, int)>(), new List<(uint, int)>());
        var (modelValues, textureValues) = (new List<uint>(), new List<uint>());
        var used = new HashSet<uint>();
        var renamed = new List<(string, uint)>();
        foreach (var (name, part) in settings.Parts)
        {
            var hash = NameHash.Of(name);
            if (!used.Add(hash))
            {
                // The hash is taken already, so the next free number is used: if 7 and 8 are in
                // use, a second 7 becomes 9. Earlier parts keep theirs, so the order in the
                // settings matters. The names changed this way are written at the end.
                while (!used.Add(++hash)) { }
                renamed.Add((name, hash));
            }
            if (part.Model != "")
            {
                // The numbers of a model are its count of levels, the hashes of mesh and bones for
                // each level, the material or 0, and one part for each kind of hat: 13 numbers for
                // 4 levels. For a hat without an entry in Below, the part names itself.
                models.Add((hash, modelValues.Count));
                modelValues.Add((uint)part.Levels);
                modelValues.AddRange(Levels(part).SelectMany(mesh => new[] { build.HashOf(mesh), build.HashOf(BonesOf(mesh)) }));
                modelValues.Add(part.Material == "" ? 0 : build.HashOf(part.Material));
                modelValues.AddRange(Enumerable.Range(0, HatKinds).Select(kind => kind < part.Below.Length ? NameHash.Of(part.Below[kind]) : hash));
            }
            string[] pictures = [part.Details, part.Colors, part.Dyes];
            if (pictures.All(picture => picture == ""))
                continue;
            // The numbers of textures are the count 3, then details, colours and dyes at half size
            // and again at full size, 7 in all, with 0 for a missing picture. A part of size 0 has
            // no blocks, so both rounds give the hashes of the pictures themselves.
            textures.Add((hash, textureValues.Count));
            textureValues.Add((uint)pictures.Length);
            foreach (var side in new[] { part.Size / 2, part.Size })
                textureValues.AddRange(pictures.Select(picture => picture == "" ? 0 : build.HashOf(side > 0 ? BlocksOf(picture, side) : picture)));
        }

        var file = new MemoryStream();
        using var into = new BinaryWriter(file, Encoding.ASCII);
        foreach (var (places, values) in new[] { (models, modelValues), (textures, textureValues) })
        {
            into.Write(places.Count);
            foreach (var (name, place) in places)
            {
                into.Write(name);
                into.Write(place);
            }
            into.Write(values.Count);
            foreach (var value in values)
                into.Write(value);
        }
        into.Write(renamed.Count);
        foreach (var (name, hash) in renamed)
        {
            into.Write(name);
            into.Write(hash);
        }
        return file.ToArray();
    }

    Picture Open(string picture) => Picture.Read(PathOf(picture));

    /// <summary>
    /// File ends in the address and the suffix, so cutting both off leaves the folder that
    /// addresses start from: /c/a/b.wardrobe.json with address a/b gives /c/.
    /// </summary>
    string PathOf(string picture) =>
        Path.Combine(File[..^(Address.Length + Suffix.Length)], picture + ".png") is var file && System.IO.File.Exists(file) ? file : throw Error($"there is no picture {picture}");

    byte[] Compress(string picture, int side, bool isLinear)
    {
        var level = Open(picture);
        // Doubling and halving a power of two meets the wanted side exactly, provided that side is
        // one as well.
        if (!int.IsPow2(level.Width) || !int.IsPow2(level.Height))
            throw Error($"the sides of {picture} are no powers of two");
        // A picture that is too small is enlarged first. One that is too large passes through the
        // loop below without being written until its width is down to side: 512 for a side of 128
        // is halved twice, then 128, 64 and so on are written, largest first.
        while (level.Width < side)
            level = level.Double();
        var blocks = new MemoryStream();
        // Smaller levels have no place of their own among the blocks of a body.
        for (; Math.Min(level.Width, level.Height) >= ColorBlocks.Side; level = level.Halve(isLinear))
            if (level.Width <= side)
                blocks.Write(ColorBlocks.Compress(level.Texels, level.Width, level.Height));
        return blocks.ToArray();
    }

    public const string Suffix = ".wardrobe.json";
}
