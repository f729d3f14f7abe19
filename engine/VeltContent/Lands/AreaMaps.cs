/*
 * Builds two kinds of maps for a landscape: for each layer, the number of the nearest named place,
 * and for each of 16 x 16 sectors, the terrain under every metre. The places come from the
 * placements file. The terrain is drawn once for the whole land, from layer weights, then water,
 * then things such as bridges, and Cut divides it into sectors. Each map ends with four bytes for
 * width and height, which Sized fills in.
 */
using System.Buffers.Binary;
using System.Text.Json;
using StbImageSharp;
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>Which named place is nearest, and what the ground is, as pictures that the client asks at every step.</summary>
sealed class AreaMaps : ContentSource
{
    /// <summary>Areas of one layer have numbers of two digits.</summary>
    const int MostPlaces = 99;

    /// <summary>What lies below a bridge has a map of its own, which counts in the volumes of the scene that name it.</summary>
    const int Layers = 2;

    /// <summary>The upward part of a normal, from which on one stands.</summary>
    const float Flattest = 0.7f;

    const int ZoneSpacing = 4, Sectors = 16, Water = 4, SizeTrailer = 4;

    readonly Landscape land;
    /// <summary>
    /// Read at first use and then kept, so a point without a position fails during Build and not in
    /// the constructor.
    /// </summary>
    readonly Lazy<ILookup<int, (Vector2 Point, float Reach)>> places;

    public AreaMaps(Landscape land, string placements) : base(placements, $"bin/areamap/{land.Name}")
    {
        this.land = land;
        places = new(() => ReadPlaces().ToLookup(place => place.Layer, place => (place.Point, place.Reach)));
        // Sectors are squares with a side of Width / 16: a remainder would leave columns out, and
        // a greater depth would give a sector more rows than it can hold.
        if (land.Width % Sectors != 0 || land.Depth > land.Width)
            throw new ContentException(land.File, $"the map of the ground needs a width that is a multiple of {Sectors} and not less than the depth");
    }

    public override IEnumerable<(string, AssetKind)> Assets =>
        SectorPlaces.Select(sector => (Ground(sector.X, sector.Z), AssetKind.Text)).Concat(Enumerable.Range(0, Layers).Select(layer => (Zones(layer), AssetKind.Text)));

    static IEnumerable<(int X, int Z)> SectorPlaces => Enumerable.Range(0, Sectors * Sectors).Select(i => (i % Sectors, i / Sectors));

    /// <summary>
    /// Names what Build draws on besides the placements: the ground, the things and the picture of
    /// layer weights.
    /// </summary>
    public override string OriginIn(SourceView build) => $"{land.GroundIn(build.Store)} {land.ThingsIn(build.Store)} {build.Store.HashOf(land.PathOf(land.Settings.Ground.File))}";

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        for (var layer = 0; layer < Layers; layer++)
            yield return new(Zones(layer), AssetKind.Text, DrawZones([.. places.Value[layer]]));
        // Drawn once for all 256 sectors, since it walks over every metre of the land.
        var grounds = DrawGrounds();
        foreach (var (x, z) in SectorPlaces)
            yield return new(Ground(x, z), AssetKind.Text, Cut(grounds, x, z));
    }

    string Zones(int layer) => $"{Address}_{layer}";

    string Ground(int x, int z) => $"{Address}_map_attr_0_{z}_{x}";

    byte[] DrawZones((Vector2 Point, float Reach)[] places)
    {
        if (places.Length > MostPlaces)
            throw Error($"it has {places.Length} places; {MostPlaces} of a layer can have a name");
        int columns = land.Width / ZoneSpacing, rows = land.Depth / ZoneSpacing;
        var map = new byte[columns * rows + SizeTrailer];
        // A cell is judged by its lower corner alone: column 3 stands for x = 12.
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                map[row * columns + column] = NearestPlace(places, new(column * ZoneSpacing, row * ZoneSpacing));
        return Sized(map, columns, rows);
    }

    /// <returns>Counted from 1; 0 where none reaches.</returns>
    static byte NearestPlace((Vector2 Point, float Reach)[] places, Vector2 point)
    {
        var (nearest, distance) = (0, float.MaxValue);
        // A place that does not reach the point is passed over, even if it is nearer than one that
        // does. At equal distance the earlier place wins, because the comparison is strict.
        for (var i = 0; i < places.Length; i++)
            if ((places[i].Point - point).Length is var away && away < distance && away <= places[i].Reach)
                (nearest, distance) = (i + 1, away);
        return (byte)nearest;
    }

    /// <summary>The strongest layer at each metre, water where the land lies below it, and what things make of it.</summary>
    byte[] DrawGrounds()
    {
        var ground = land.Settings.Ground;
        var weights = ImageResult.FromMemory(System.IO.File.ReadAllBytes(land.PathOf(ground.File)), ColorComponents.RedGreenBlueAlpha);
        var map = new byte[land.Width * land.Depth];
        for (var z = 0; z < land.Depth; z++)
            for (var x = 0; x < land.Width; x++)
            {
                var column = Math.Min((int)(x / ground.MetresPerSample), weights.Width - 1);
                // The decoded picture starts with its top row while z counts from the bottom, so z
                // = 0 reads the last row: at depth 100 and one metre per sample, row 99. Math.Min
                // holds the last row where the picture is too small.
                var row = Math.Min((int)((land.Depth - 1 - z) / ground.MetresPerSample), weights.Height - 1);
                // Each colour channel holds the weight of one ground layer, in the order of
                // ground.Layers; at equal weight the earlier layer wins.
                var weight = weights.Data.AsSpan((row * weights.Width + column) * 4, ground.Layers.Length);
                var strongest = 0;
                for (var i = 1; i < weight.Length; i++)
                    if (weight[i] > weight[strongest])
                        strongest = i;
                // The mean of two opposite corners stands for the height of the square, so Heights
                // needs one sample more than the land has metres each way. Corners at 1 and 2 give
                // 1.5, which is water at a level of 1.6.
                var isWater = land.HasWater && (land.Heights[x, z] + land.Heights[x + 1, z + 1]) / 2 < land.Settings.Water.Level;
                map[z * land.Width + x] = (byte)(isWater ? Water : ground.Layers[strongest].Terrain);
            }
        // Runs after the water is drawn so that things can replace it. Cover treats all things of
        // one terrain together, hence Distinct, and where two terrains overlap the later one
        // stays. Props with terrain 0 leave the ground as it is.
        foreach (var terrain in land.Things.Select(thing => land.Prop(thing.Prop).Terrain).Where(terrain => terrain > 0).Distinct())
            Cover(map, (byte)terrain);
        return map;
    }

    /// <summary>Whoever crosses a bridge walks on wood, not on the water below.</summary>
    void Cover(byte[] map, byte terrain)
    {
        var things = new Obstacles(land, 0, prop => prop.Terrain == terrain);
        var floors = new List<float>();
        for (var z = 0; z < land.Depth; z++)
            for (var x = 0; x < land.Width; x++)
            {
                floors.Clear();
                things.AddFloors(x + 0.5f, z + 0.5f, Flattest, floors);
                // A floor counts only above the ground at the middle of the square, so a thing
                // sunk into the land changes nothing.
                if (floors.Count > 0 && floors.Max() > GroundMesh.HeightAt(land.Heights, x + 0.5f, z + 0.5f))
                    map[z * land.Width + x] = terrain;
            }
    }

    /// <summary>Two pixels share a byte. Sectors are as high as they are wide, whatever the land is.</summary>
    byte[] Cut(byte[] grounds, int sectorX, int sectorZ)
    {
        var side = land.Width / Sectors;
        var sector = new byte[side * side / 2 + SizeTrailer];
        // Even columns take the upper four bits and odd ones the lower, so terrains 3 and 4 side
        // by side become 0x34. Terrains must stay below 16, or an odd column would spill into its
        // neighbour's half. Where the land is less deep than wide, the rows not reached stay 0.
        for (var z = sectorZ * land.Depth / Sectors; z < (sectorZ + 1) * land.Depth / Sectors; z++)
            for (var x = 0; x < side; x++)
                sector[(z % side * side + x) / 2] |= (byte)(grounds[z * land.Width + sectorX * side + x] << (x % 2 == 0 ? 4 : 0));
        return Sized(sector, land.Width, land.Depth);
    }

    /// <summary>
    /// Expects the map to have SizeTrailer spare bytes at its end. The caller chooses the size that
    /// goes there: zone maps give their own cells, sectors the size of the whole land.
    /// </summary>
    static byte[] Sized(byte[] map, int width, int height)
    {
        BinaryPrimitives.WriteUInt16LittleEndian(map.AsSpan(map.Length - 4), (ushort)width);
        BinaryPrimitives.WriteUInt16LittleEndian(map.AsSpan(map.Length - 2), (ushort)height);
        return map;
    }

    IEnumerable<(int Layer, Vector2 Point, float Reach)> ReadPlaces()
    {
        // Without "points" there are no places, and the zone maps hold only zeros before their
        // size.
        if (!ContentJson.Parse(File).TryGetProperty("points", out var points))
            yield break;
        foreach (var point in points.EnumerateArray())
        {
            if (!point.TryGetProperty("position", out var position) || position.ValueKind != JsonValueKind.Array || position.GetArrayLength() != 3)
                throw Error($"the point {point} has no place");
            // The z axis is turned round: at depth 256, a z of 56 becomes 200. A point without a
            // layer belongs to layer 0, and one without a reach counts at any distance.
            yield return (point.TryGetProperty("layer", out var layer) ? layer.GetInt32() : 0, new(position[0].GetSingle(), land.Depth - position[2].GetSingle()),
                point.TryGetProperty("reach", out var reach) ? reach.GetSingle() : float.MaxValue);
        }
    }
}
