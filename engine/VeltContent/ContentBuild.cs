/*
 * Runs a whole content build. The built-in assets and the others are made first, each by an
 * AssetBuild with its own address book, though both share classes, store and the last build's
 * results. The others are grouped into bundles and listed in a catalog, whose bytes, with those of
 * the bundles, give the stamp that the package writer needs from the start. Then data, lands, Lua,
 * sounds and bundles go into the packages, and the built-in bundle is written beside them as a
 * file of its own.
 */
using VeltContent.Addresses;
using VeltContent.Bundles;
using VeltContent.Lands;
using VeltContent.Packages;
using VeltContent.Sounds;
using VeltContent.Sources;
using VeltContent.Store;
using VeltEngine;

namespace VeltContent;

/// <summary>Makes everything that the client reads from a content folder: packages with their index, and the built-in bundle.</summary>
sealed class ContentBuild(string content, string output)
{
    /// <summary>These are needed before the packages are open, or without them.</summary>
    static readonly string[] EarlyBanks = ["Init.bnk", "PreHotUpdate.bnk", SoundBuild.EventList];

    /// <summary>A folder of data files that other tools made.</summary>
    public string? FurtherData { get; init; }

    /// <summary>A folder of files like those in "assets" that other tools made.</summary>
    public string? FurtherAssets { get; init; }

    /// <summary>Files are taken from paths that begin so, as in "assets/samples"; null takes all.</summary>
    public string[]? Only { get; init; }

    /// <summary>Where earlier builds have left their results.</summary>
    public ContentStore Store { get; init; } = new(null);

    /// <summary>What the last build to the same output has left.</summary>
    public LastBuild Last { get; init; } = new(null, "");

    public void Run()
    {
        var classes = new ClassCatalog();
        var builtIn = new AssetBuild(Path.Combine(content, "builtin"), new(BuiltIn.FileName, BuiltIn.BundleHash), classes, Store, Last, IsWanted);
        var builtInAssets = builtIn.Run();
        var assets = new AssetBuild(Path.Combine(content, "assets"), new(), classes, Store, Last, IsWanted, Path.Combine(content, "lands"), FurtherAssets);
        // Has to come before the writer is made, since the stamp is folded from the checksums of
        // the catalog and of the bundles in their order.
        var bundles = MakeBundles(assets, out var catalog);

        var container = Directory.CreateDirectory(Path.Combine(output, "assets", "container")).FullName;
        var writer = new PackageWriter(container, Stamp(bundles, catalog));
        writer.AddData(Catalog.FileName, catalog);
        // Further data is not filtered by Only. Its full path makes Path.Combine in FilesBelow
        // drop the content folder, so files outside of it are found too.
        foreach (var (name, file) in FilesBelow("data").Where(found => IsWanted(found.File)).Concat(FurtherData == null ? [] : FilesBelow(Path.GetFullPath(FurtherData))))
            if (name.EndsWith(CurveFile.Suffix, StringComparison.Ordinal))
                AddMade(name, file, CurveFile.Suffix, CurveFile.Read);
            else if (name.EndsWith(GridFile.Suffix, StringComparison.Ordinal))
                AddMade(name, file, GridFile.Suffix, GridFile.Read);
            else if (name.EndsWith(TunnelFile.Suffix, StringComparison.Ordinal))
                AddMade(name, file, TunnelFile.Suffix, TunnelFile.Read);
            else if (!name.EndsWith(RecordSource.Suffix, StringComparison.Ordinal))
                writer.AddData(name, File.ReadAllBytes(file));
            else
                AddMade(name, file, RecordSource.Suffix, RecordSource.Read);
        // The key names all that the result depends on here: the land, its ground and its things.
        foreach (var land in assets.Lands)
            writer.AddData($"{land.Name}/conf.bytes", assets.Keep($"things of {land.Name} {land.GroundIn(Store)} {land.ThingsIn(Store)}", view => StreamedObjects.Write(land, view)));
        // Lua files go by their path without the extension: "a/b.lua" becomes "a/b".
        foreach (var (name, file) in FilesBelow("lua").Where(found => IsWanted(found.File)))
            writer.AddLua(Path.ChangeExtension(name, null), File.ReadAllBytes(file));
        foreach (var (name, file) in FilesBelow("sound").Where(found => IsWanted(found.File)))
            writer.AddSound(name, File.ReadAllBytes(file));
        // The audio folder is made as a whole or not at all: only "audio" itself is tested, so a
        // path below it in Only does not pick it.
        foreach (var (name, bytes) in IsWanted(Path.Combine(content, "audio")) ? new SoundBuild(Path.Combine(content, "audio"), Store).Run() : [])
        {
            // Early banks stay loose files, so that they can be read while no package is open.
            if (EarlyBanks.Contains(name))
                WholeFile.Write(Path.Combine(container, "audio", name), bytes);
            else
                writer.AddSound(name, bytes);
        }
        foreach (var (hash, bytes) in bundles)
            writer.AddBundle($"bundle {hash}", hash, bytes);
        writer.Finish();
        // Hashes come from the built-in build's own book, not from that of the other assets.
        WholeFile.Write(Path.Combine(output, BuiltIn.FileName), BundleWriter.Write(BuiltIn.BundleHash, builtInAssets, builtIn.Book.HashOf));
        // An exception anywhere above skips this and the cleaning, so a failed build does not
        // record itself as the last one.
        Last.Save();
        Store.Clean();

        // The key joins suffix and content hash, so equal bytes read by different readers are kept
        // apart. The suffix gives way to ".bytes" in the name.
        void AddMade(string name, string file, string suffix, Func<string, byte[]> make) =>
            writer.AddData(name[..^suffix.Length] + ".bytes", Last.Keep($"{suffix} {Store.HashOf(file)}", () => make(file)));
    }

    /// <summary>
    /// Compares the start of the text, not whole folders: "assets/sam" also takes
    /// "assets/samples/x". Case counts, and separators are made "/" first.
    /// </summary>
    bool IsWanted(string file) =>
        Only == null || Array.Exists(Only, start => Path.GetRelativePath(content, file).Replace('\\', '/').StartsWith(start, StringComparison.Ordinal));

    static List<(uint Hash, byte[] Bytes)> MakeBundles(AssetBuild build, out byte[] catalogBytes)
    {
        var built = build.Run();
        // These are references between bundles, from which the full dependency lists are worked
        // out below.
        var references = build.References(built);
        // Bundle 0 is loaded without looking at dependencies, so a reference out of it could point
        // to something that is not there.
        foreach (var asset in built)
            if (build.BundleOf(asset) == 0 && Array.Exists(asset.References, reference => reference.Bundle != 0))
                throw new ContentException(asset.Address, $"what lies in {BundlePlan.Base} is always loaded and may only refer to what lies there too");
        var catalog = new Catalog { Conflicts = build.Book.Conflicts };
        var bundles = new List<(uint, byte[])>();
        // The client always opens bundle 0, even if nothing is in it.
        var groups = built.ToLookup(build.BundleOf);
        // Sorted, because the stamp depends on the order of the bundles.
        foreach (var bundle in groups.Select(group => group.Key).Append(0u).Distinct().Order())
        {
            bundles.Add((bundle, BundleWriter.Write(bundle, groups[bundle], build.Book.HashOf)));
            // Assets of different kinds may share an address and a bundle; Distinct leaves one
            // entry for them.
            catalog.Assets.AddRange(groups[bundle].Select(asset => (build.Book.HashOf(asset.Address), bundle)).Distinct());
            // The client waits for direct dependencies only, so all that are needed stand in the list.
            if (BundlePlan.Reachable(bundle, references) is { Count: > 0 } needs)
                catalog.Dependencies.Add((bundle, needs));
        }
        // Leads from a sprite's own address to its atlas and its name there.
        foreach (var atlas in build.Atlases)
            catalog.Sprites.AddRange(atlas.Sprites.Select(sprite => (build.Book.HashOf(sprite.Address), build.Book.HashOf(atlas.Address), sprite.Name)));
        build.Book.RefuseSplitAddresses();
        catalogBytes = catalog.Write();
        return bundles;
    }

    /// <summary>The same content gives the same stamp.</summary>
    static uint Stamp(List<(uint Hash, byte[] Bytes)> bundles, byte[] catalog) =>
        bundles.Aggregate(BundleFile.Checksum(catalog), (stamp, bundle) => stamp * 33 + BundleFile.Checksum(bundle.Bytes));

    /// <summary>
    /// Gives paths relative to the folder, with "/" on all systems, and nothing if the folder is
    /// missing. Files whose names begin with a dot are left out, and sorting keeps the order
    /// independent of the file system.
    /// </summary>
    IEnumerable<(string Name, string File)> FilesBelow(string folder)
    {
        var root = Path.Combine(content, folder);
        return !Directory.Exists(root) ? [] : Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories)
            .Where(file => !Path.GetFileName(file).StartsWith('.')).Order(StringComparer.Ordinal)
            .Select(file => (Path.GetRelativePath(root, file).Replace('\\', '/'), file));
    }
}
