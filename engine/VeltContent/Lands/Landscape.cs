using System.Text.Json;
using VeltContent.Images;
using VeltContent.Sources;
using VeltContent.Store;

namespace VeltContent.Lands;

/// <summary>
/// A folder with a "land.json": ground and placed things, from which come what the client streams. Files count z to the south,
/// the client to the north: a place keeps x and gets z = depth - z, a yaw becomes 180 - yaw.
/// </summary>
sealed class Landscape
{
    public const string FileName = "land.json", PlacementsName = "placements.json";

    /// <summary>Metres between the vertices of each level of detail.</summary>
    public static readonly int[] CellSizes = [4, 8, 16];

    const float Margin = 500;

    readonly string folder, root;
    readonly Lazy<HeightPicture> heights;
    readonly Lazy<Dictionary<string, PropSettings>> props;
    readonly Lazy<List<PlacedThing>> things, plants;

    /// <param name="root">The folder that holds all landscapes.</param>
    public Landscape(string file, string root)
    {
        (File, this.root, folder) = (file, Path.GetFullPath(root), Path.GetDirectoryName(Path.GetFullPath(file))!);
        Name = Path.GetFileName(folder);
        Settings = ContentJson.Read<LandSettings>(file);
        if (Settings.Size is not [> 0, > 0] || Settings.TileSize <= 0 || Settings.Size.Any(side => side % Settings.TileSize != 0))
            throw new ContentException(file, "the size has to be whole tiles");
        if (Settings.TileSize % CellSizes[^1] != 0)
            throw new ContentException(file, $"the side of a tile has to be a multiple of {CellSizes[^1]} metres");
        if (Settings.Ground.Layers.Length is 0 or > 4)
            throw new ContentException(file, "the ground has one to four layers");
        heights = new(ReadHeights);
        props = new(ReadProps);
        things = new(ReadPlacements);
        plants = new(ReadPlants);
    }

    public string File { get; }
    public string Name { get; }
    public LandSettings Settings { get; }
    public HeightPicture Heights => heights.Value;

    /// <summary>In the client's space.</summary>
    public IReadOnlyList<PlacedThing> Things => things.Value;

    /// <summary>Small ones that do not grow by themselves, likewise.</summary>
    public IReadOnlyList<PlacedThing> Plants => plants.Value;

    public bool HasWater => Settings.Water.Outlines.Length > 0;

    /// <summary>What the shape of the ground is made from.</summary>
    public string GroundIn(ContentStore store) => $"{store.HashOf(File)} {store.HashOf(PathOf(Settings.Heights.File))}";

    /// <summary>What its things and their places are made from.</summary>
    public string ThingsIn(ContentStore store) => string.Join(' ', PropFiles.Append(PathOf(PlacementsName)).Append(File).Select(store.HashOf));

    public int Width => Settings.Size[0];
    public int Depth => Settings.Size[1];
    public int TileSize => Settings.TileSize;
    /// <summary>The tiles may be met from well above and below.</summary>
    public float Bottom => Settings.Heights.Lowest - Margin;
    public float Top => Settings.Heights.Highest + Margin;
    public int Columns => Width / TileSize;
    public int Rows => Depth / TileSize;
    public int PlantColumns => (Width + LandPlants.ChunkSize - 1) / LandPlants.ChunkSize;

    /// <summary>Where ground and colliders go, as the client asks for them.</summary>
    public string TerrainFolder => $"scenes/{Name}_terrains";
    public string ColliderFolder => $"bin/scenes/{Name}";

    public string TileName(int x, int z) => $"{Name}_terrain_{x}_{z}";
    public string MeshAddress(int x, int z, int level) => $"{TerrainFolder}/{TileName(x, z)}_mesh_lod{level}";
    public string DataAddress(int x, int z) => $"{TerrainFolder}/{TileName(x, z)}_ztd";
    public string ColliderAddress(int x, int z, int level) => $"{ColliderFolder}/terrain_data/{TileName(x, z)}{(level == 0 ? "_lod0" : "")}.pmesh";
    public string ReliefAddress => $"{TerrainFolder}/{Name}_relief";
    public string HeightMapAddress => $"{TerrainFolder}/{Name}_heights";
    public string PlantsAddress => $"vegetation/{Name}";
    public string MaterialAddress => $"{TerrainFolder}/{Name}_mat";
    public string FarMaterialAddress => $"{TerrainFolder}/{Name}_far_mat";

    /// <summary>These are read here or by people; all other files of a landscape are assets like any other.</summary>
    public static bool IsSource(string name) => name is "heights.png" or PlacementsName or "props.json" || Path.GetExtension(name) is ".py" or ".md";

    /// <summary>Where a file is that is named in relation to the landscape's folder.</summary>
    public string PathOf(string file) => Path.Combine(folder, file);

    /// <summary>The address of such a file.</summary>
    public string AddressOf(string file) =>
        "lands/" + Path.ChangeExtension(Path.GetRelativePath(root, Path.GetFullPath(Path.Combine(folder, file))), null).Replace('\\', '/');

    /// <summary>The colour of a picture that is named in relation to the landscape's folder, seen from very far.</summary>
    public string ColorOf(SourceView build, string file) => "#" + Convert.ToHexString(Picture.Read(build.Use(PathOf(file))).WithMips(linear: false).AsSpan()[^4..]);

    public PropSettings Prop(string name) => props.Value[name];

    public string FileOf(PropSettings prop) => Path.Combine(root, Path.GetRelativePath("lands", prop.Address) + ".glb");

    public IEnumerable<ContentSource> Sources()
    {
        var data = new LandData(this);
        yield return new MaterialSource(File, MaterialAddress, build => data.Material(build, isFar: false));
        yield return new MaterialSource(File, FarMaterialAddress, build => data.Material(build, isFar: true));
        yield return new DataSource(File, $"{TerrainFolder}/{Name.ToLowerInvariant()}_info", _ => data.Info());
        yield return new LandSource(this);
        yield return new ColliderList(this);
        yield return new ReliefSource(this);
        yield return new HeightMapSource(this);
        yield return new AreaMaps(this, Path.Combine(folder, PlacementsName));
        if (System.IO.File.Exists(Path.Combine(folder, LandPlants.FileName)))
        {
            var plants = new LandPlants(this, Path.Combine(folder, LandPlants.FileName));
            yield return plants;
            yield return new DataSource(plants.File, PlantsAddress, plants.Kinds);
            yield return new PlacedPlants(this, plants, Path.Combine(folder, PlacementsName));
        }
        for (var z = 0; z < Rows; z++)
            for (var x = 0; x < Columns; x++)
            {
                yield return new TileSource(this, x, z);
                var (column, row) = (x, z);
                yield return new DataSource(File, DataAddress(x, z), _ => data.Tile(column, row));
            }
    }

    HeightPicture ReadHeights()
    {
        var picture = new HeightPicture(PathOf(Settings.Heights.File), Settings.Heights.Lowest, Settings.Heights.Highest);
        return picture.Width == Width + 1 && picture.Height == Depth + 1 ? picture
            : throw new ContentException(File, $"{Settings.Heights.File} has {picture.Width} x {picture.Height} samples, not one for each metre and one more");
    }

    // Props of another land are found in its folder.
    IEnumerable<string> PropFiles => Directory.EnumerateFiles(root, "props.json", SearchOption.AllDirectories)
        .OrderByDescending(file => Path.GetDirectoryName(file) == folder).ThenBy(file => file, StringComparer.Ordinal);

    Dictionary<string, PropSettings> ReadProps()
    {
        var all = new Dictionary<string, PropSettings>();
        foreach (var file in PropFiles)
            foreach (var prop in PropsOf(file))
                if (!all.ContainsKey(prop.Name))
                    all.Add(prop.Name, PropSettings.Read(file, prop, AddressOf(Path.Combine(Path.GetDirectoryName(file)!, "props", prop.Name + ".glb"))));
        return all;
    }

    static JsonElement.ObjectEnumerator PropsOf(string file) =>
        ContentJson.Parse(file) is { ValueKind: JsonValueKind.Object } all && all.TryGetProperty("props", out var props) && props.ValueKind == JsonValueKind.Object
            ? props.EnumerateObject() : throw new ContentException(file, "it has no props");

    List<PlacedThing> ReadPlacements()
    {
        var file = Path.Combine(folder, PlacementsName);
        var things = new List<PlacedThing>();
        foreach (var kind in PropsOf(file))
        {
            if (!props.Value.ContainsKey(kind.Name))
                throw new ContentException(file, $"there is no prop {kind.Name}");
            things.AddRange(RowsOf(file, kind));
        }
        return things;
    }

    List<PlacedThing> ReadPlants()
    {
        var file = Path.Combine(folder, PlacementsName);
        return ContentJson.Parse(file).TryGetProperty("plants", out var all) ? [.. all.EnumerateObject().SelectMany(kind => RowsOf(file, kind))] : [];
    }

    IEnumerable<PlacedThing> RowsOf(string file, JsonProperty kind)
    {
        foreach (var row in kind.Value.EnumerateArray())
        {
            if (row.ValueKind != JsonValueKind.Array || row.GetArrayLength() != 5 || row.EnumerateArray().Any(number => number.ValueKind != JsonValueKind.Number))
                throw new ContentException(file, $"{kind.Name} {row} is not x, y, z, yaw and scale");
            var thing = new PlacedThing(kind.Name, new(row[0].GetSingle(), row[1].GetSingle(), Depth - row[2].GetSingle()), 180 - row[3].GetSingle(), row[4].GetSingle());
            if (thing.Scale <= 0)
                throw new ContentException(file, $"{kind.Name} {row} has no size");
            yield return thing;
        }
    }
}
