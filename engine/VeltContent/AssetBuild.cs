/*
 * Gathers content files into sources, gives each its folder's bundle and its addresses, and builds
 * them in parallel into packed assets. The constructor does all the gathering, and only then fills
 * the plan and the address book. Run builds every source, lets the plan merge bundles that refer
 * to each other in a circle, and starts over until nothing merges. Build avoids repeated work
 * through the store and the last build, and References tells the plan which bundles need which.
 */
using System.Collections.Concurrent;
using VeltContent.Addresses;
using VeltContent.Bundles;
using VeltContent.Crowds;
using VeltContent.Effects;
using VeltContent.Images;
using VeltContent.Lands;
using VeltContent.Shows;
using VeltContent.Sources;
using VeltContent.Store;
using VeltEngine;

namespace VeltContent;

/// <summary>Turns a folder tree into assets. A file's address is its path below the root without suffix.</summary>
sealed class AssetBuild
{
    readonly LastBuild last;
    /// <summary>
    /// Unpacked results of sources that have an origin, kept so that a further round in Run need
    /// not read them from the store again. Concurrent because Run builds on several threads.
    /// </summary>
    readonly ConcurrentDictionary<string, PackedAsset[]> made = [];
    readonly List<ContentSource> sources = [];
    /// <summary>
    /// Template files by address. Scenes are built by the same source class but are not entered
    /// here.
    /// </summary>
    readonly Dictionary<string, string> templates = [];
    readonly List<Landscape> lands = [];

    /// <param name="lands">The folder of the landscapes, whose addresses begin with its name.</param>
    /// <param name="further">More files whose addresses begin there.</param>
    /// <exception cref="ContentException">Two files have one address.</exception>
    public AssetBuild(string root, BundlePlan plan, ClassCatalog classes, ContentStore store, LastBuild last, Predicate<string> isWanted, string? lands = null, string? further = null)
    {
        (Classes, Store, this.last) = (classes, store, last);
        Plan = plan;
        Book = new(plan);
        // Scan hands the last build and the store on to model and atlas sources, so both must be
        // set before this call.
        Scan(root, "", isWanted);
        if (further != null)
            Scan(further, "", _ => true);
        if (lands != null)
        {
            // With lands at "content/lands", the file "content/lands/north/tree.png" gets the
            // address "lands/north/tree". The path must not end in a separator, or GetFileName
            // returns an empty name and the prefix is a lone slash.
            Scan(lands, Path.GetFileName(lands) + "/", file => isWanted(file) && !Landscape.IsSource(Path.GetFileName(file)));
            // Collected into an array first, because the list that it reads from is the one that
            // grows. The call comes after the scans so that it sees what they found.
            sources.AddRange([.. CrowdBodies.Of(sources)]);
            sources.Add(new ClipTable());
            sources.Add(new EffectTable());
            // Tables and audio lie beside the root folder, not below it.
            var content = Path.GetDirectoryName(root)!;
            sources.Add(new ShowTable(Path.Combine(content, "tables"), Path.Combine(content, "audio"), Path.Combine(root, "bin/datas/logic_skill_bullet.record.json")));
        }
        // Runs once all sources are known. The order matters: when two names have the same hash,
        // the earlier one keeps it and the later one moves up to a free number.
        foreach (var source in sources)
        {
            plan.Add(source.Folder);
            foreach (var (address, kind) in source.Assets)
                Book.Add(address, kind, source.Folder, source.File);
        }
    }

    public ClassCatalog Classes { get; }
    public ContentStore Store { get; }
    public AddressBook Book { get; }
    public BundlePlan Plan { get; }
    public IEnumerable<AtlasSource> Atlases => sources.OfType<AtlasSource>();

    public IReadOnlyList<Landscape> Lands => lands;
    public IEnumerable<ContentSource> Sources => sources;
    public IEnumerable<(string Address, float Length, bool IsLooping)> Clips => sources.SelectMany(source => source.Clips);

    /// <summary>
    /// Adds the sources of one folder tree. A folder that does not exist counts as empty.
    /// </summary>
    void Scan(string root, string prefix, Predicate<string> isWanted)
    {
        if (!Directory.Exists(root))
            return;
        // Pictures that name an atlas are held back, since one source has to be made from the
        // whole group.
        var inAtlas = new List<(string File, string Address, TextureSettings Settings)>();
        // The file system promises no order, and the order of sources decides hash clashes, so the
        // paths are sorted in a way that does not depend on the culture.
        foreach (var file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var path = prefix + Path.GetRelativePath(root, file).Replace('\\', '/');
            var name = Path.GetFileName(path);
            // Only the file's own name is tested for a leading dot; files inside a dotted folder
            // are still taken.
            if (name.StartsWith('.') || name.EndsWith(".tex.json", StringComparison.Ordinal) || name.EndsWith(StepMarks.Suffix, StringComparison.Ordinal) || !isWanted(file))
                continue;
            // The double suffixes are tried first, because GetExtension sees only the last part:
            // "door.tmplet.json" must become "door", not "door.tmplet". A file without any
            // extension has an empty suffix and keeps its whole path as address.
            var suffix = new[] { ".tmplet.json", ".scene.json", ".asset.json", ".mat.json", ".clip.json", RecordSource.Suffix, ".texts.json", WardrobeSource.Suffix, ShowSource.Suffix, LipsSource.Suffix }.FirstOrDefault(s => name.EndsWith(s, StringComparison.Ordinal)) ?? Path.GetExtension(name);
            var address = path[..^suffix.Length];
            // Lowered so that "A.PNG" counts as a picture too. Suffix constants used as cases must
            // therefore be lower case themselves, or they would never match.
            switch (suffix.ToLowerInvariant())
            {
                case ".png" or ".jpg" or ".jpeg":
                    var settings = TextureSettings.Of(file);
                    if (settings.Atlas != null)
                        inAtlas.Add((file, address, settings));
                    else
                        sources.Add(new ImageSource(file, address, settings));
                    break;
                case ".tmplet.json":
                    templates[address] = file;
                    sources.Add(new TemplateSource(file, address, AssetKind.Template));
                    break;
                case ".scene.json": sources.Add(new TemplateSource(file, address, AssetKind.Scene)); break;
                case ".asset.json": sources.Add(new DataSource(file, address)); break;
                case ".mat.json": sources.Add(new MaterialSource(file, address)); break;
                case ".clip.json": sources.Add(new ClipSource(file, address)); break;
                case ".texts.json": sources.Add(new TextsSource(file, address)); break;
                case WardrobeSource.Suffix: sources.Add(new WardrobeSource(file, address)); break;
                case ShowSource.Suffix: sources.Add(new ShowSource(file, address)); break;
                case RecordSource.Suffix: sources.Add(new RecordSource(file, address)); break;
                case LipsSource.Suffix: sources.Add(new LipsSource(file, address)); break;
                case ".shader": sources.Add(ShaderFile.Of(file, address)); break;
                case ".glsl": sources.Add(new ShaderFile(file, address, AssetKind.ShaderInclude)); break;
                case ".glb" or ".gltf": sources.Add(new ModelSource(file, address, last, Store)); break;
                case ".ttf" or ".otf" or ".ttc": sources.Add(new PlainSource(file, address, AssetKind.Font)); break;
                // Whatever has no case of its own becomes a text asset, ordinary .json files
                // included.
                default:
                    sources.Add(new PlainSource(file, address, AssetKind.Text));
                    // The landscape file is a text asset like others and also marks its tree as a
                    // land, whose further sources are added after the loop.
                    if (name == Landscape.FileName)
                        lands.Add(new(file, root));
                    break;
            }
        }
        sources.AddRange(lands.SelectMany(land => land.Sources()));
        // One source for each atlas name, whichever folders the pictures lie in; pictures found by
        // different scans are not joined.
        sources.AddRange(inAtlas.GroupBy(picture => picture.Settings.Atlas!).Select(group => new AtlasSource(group.Key, [.. group], last, Store)));
    }

    /// <exception cref="AggregateException">Has a <see cref="ContentException"/> for each file that could not be built.</exception>
    public IReadOnlyList<PackedAsset> Run()
    {
        // One round is enough where no circle exists. If bundles a and b refer to each other, the
        // first round finds that, both folders move into one bundle, and the second round writes
        // references with the new hash.
        while (true)
        {
            // New for each round, so that nothing built with outdated bundle hashes remains. The
            // bag has no fixed order, which is why the result is sorted by address.
            var built = new ConcurrentBag<PackedAsset>();
            Parallel.ForEach(sources, source =>
            {
                try
                {
                    foreach (var asset in Build(source))
                        built.Add(asset);
                }
                catch (Exception e) when (e is not ContentException)
                {
                    // Gives any other failure the file it came from; a ContentException passes
                    // unchanged. Parallel.ForEach wraps what is thrown here in the
                    // AggregateException.
                    throw new ContentException(source.File, e.Message);
                }
            });
            // What was built knows the bundles that it refers to, so it is built again after they changed.
            if (!Plan.MergeCircles(References(built)))
                return [.. built.OrderBy(asset => asset.Address, StringComparer.Ordinal)];
        }
    }

    PackedAsset[] Build(ContentSource source)
    {
        // With an origin, the result is found by name alone, in memory and then in the store. The
        // origin must therefore cover everything that the result depends on: the name stays the
        // same after bundles merge, and the earlier result is returned. Without one, the last
        // build decides through Keep whether its result still holds.
        return source.OriginIn(new(this, [])) is { } origin
            ? made.GetOrAdd($"{source.GetType().Name} {source.Address} {origin} {Plan.IsBuiltIn}", name => PackedAsset.Read(Store.Keep(name, () => PackedAsset.Write([.. source.Build(new(this, [])).Select(Pack)]))))
            : PackedAsset.Read(Keep($"{source.GetType().Name} {source.Address} {source.File} {Plan.IsBuiltIn}", view =>
            {
                // The source's own file is used through the view as well, so that it counts among
                // the things that the result was made of.
                view.Use(source.File);
                return PackedAsset.Write([.. source.Build(view).Select(Repack)]);
            }));

        // Packing depends on IsBuiltIn, so each cache name in this method ends with it; without
        // it, a built-in bundle and an ordinary one would share results.
        PackedAsset Pack(BuiltAsset asset) => PackedAsset.Of(asset, Plan.IsBuiltIn);

        // Most become the same as before when the program's classes change.
        PackedAsset Repack(BuiltAsset asset) =>
            PackedAsset.Read(Store.Keep($"{asset.Address} {asset.Kind} {string.Join(' ', asset.References)} {Hash128.Compute(asset.Content)} {Plan.IsBuiltIn}", () => PackedAsset.Write([Pack(asset)])))[0];
    }

    /// <summary>Takes from the last build what was made of the same things.</summary>
    public byte[] Keep(string name, Func<SourceView, byte[]> make) => last.Keep(name, question => SourceView.Answer(this, question), asked => make(new(this, asked)));

    /// <summary>
    /// Asks the plan anew each time, so the answer follows a merge. It throws for an asset that its
    /// source did not list in Assets, because only those are in the address book.
    /// </summary>
    public uint BundleOf(PackedAsset asset) => Plan.HashOf(Book.FolderOf(asset.Address, asset.Kind));

    /// <summary>Which bundles the assets of each bundle refer to.</summary>
    public ILookup<uint, uint> References(IEnumerable<PackedAsset> built) =>
        built.SelectMany(asset => asset.References.Select(reference => (From: BundleOf(asset), To: reference.Bundle)))
            .Where(pair => pair.From != pair.To).Distinct().Order().ToLookup(pair => pair.From, pair => pair.To);

    /// <summary>
    /// Null for an unknown address, and also for one that only a scene has.
    /// </summary>
    public string? TemplateFile(string address) => templates.GetValueOrDefault(address);
}
