/*
 * Builds the four blocks of one chunk in either of two ways. Grow scatters plants by a seeded
 * random sequence, sifted by the densities of the ground, while Read takes them from a file in
 * which their positions are written. Both end in blocks with bounds for culling and one item for
 * each kind present, and both spread the alpha of the colours evenly over an item's plants. Grow
 * uses only its arguments and what it creates, and reads the data and the ground without changing
 * them.
 */
using System.Runtime.InteropServices;
using ZMemory;

namespace Halvor.Rendering;

/// <summary>All small plants of a square of the ground. They grow from its number, so that they are always the same, or somebody has placed them.</summary>
sealed class ZVegetationChunk
{
    public const float CHUNK_SIZE = 80;
    const int Side = 2;
    /// <summary>
    /// Added above the highest ground of a block, so that its bounds hold the plants and not just
    /// their feet.
    /// </summary>
    const float TallestPlant = 3;

    public readonly ZVegetationBlock[] Blocks = new ZVegetationBlock[Side * Side];

    /// <param name="ground">Nothing grows without.</param>
    public static ZVegetationChunk Grow(ZVegetationData data, VegetationGround? ground, int x, int z)
    {
        var chunk = new ZVegetationChunk();
        const float size = CHUNK_SIZE / Side;
        var origin = data.ChunkBounds.Min;
        for (var i = 0; i < chunk.Blocks.Length; i++)
        {
            // Each block has a seed of its own, so its plants do not depend on which block or
            // chunk grows first. With a ChunkWidth of 10, block 1 of chunk (3, 2) gets (2 * 10 +
            // 3) * 4 + 1 = 93.
            var random = new PlantRandom((uint)((z * data.ChunkWidth + x) * chunk.Blocks.Length + i));
            // Blocks run east first, then north: 0 is south-west, 1 south-east, 2 north-west, 3
            // north-east, each 40 metres wide.
            chunk.Blocks[i] = ground is null ? new(default, []) : Grow(data, ground, ref random, x * CHUNK_SIZE + i % Side * size, z * CHUNK_SIZE + i / Side * size, size, origin);
        }
        return chunk;
    }

    /// <exception cref="InvalidDataException">There is less than the file says.</exception>
    public static ZVegetationChunk Read(ZVegetationData data, ReadOnlySpan<byte> file)
    {
        var chunk = new ZVegetationChunk();
        var reader = new SpanReader(file);
        for (var i = 0; i < chunk.Blocks.Length; i++)
        {
            var (least, most) = (reader.Read<Vector3>(), reader.Read<Vector3>());
            var items = new List<ZVegetationItem>();
            for (int left = reader.ReadByte(); left > 0; left--)
            {
                // Null for a kind that the data does not know. Its places are still read below,
                // since the next kind begins after them.
                var type = data.GetTypeByUid(reader.ReadInt());
                var (first, second) = (reader.ReadInt(), reader.ReadInt());
                // Checked before the array is made, so that a damaged count fails here and not in
                // a huge allocation. The sum is long because two large ints would overflow.
                if (first < 0 || second < 0 || ((long)first + second) * Marshal.SizeOf<Placement>() > reader.Length - reader.Position)
                    throw new InvalidDataException($"A chunk of plants has no room for {first} and {second} of a kind.");
                var places = new PlantPlace[first + second];
                for (var plant = 0; plant < places.Length; plant++)
                {
                    var at = reader.Read<Placement>();
                    var colour = type is { Colours.Length: > 0 } ? type.Colours[plant % type.Colours.Length] : new Color32(128, 128, 128, 255);
                    // The length of Right carries the size into sine and cosine. Alpha rises with
                    // the index and stays below 256: four plants get 0, 64, 128 and 192.
                    places[plant] = new(at.Position, -at.Right.Z, at.Right.X, colour with { A = (byte)(256 * plant / places.Length) });
                }
                if (type != null && places.Length > 0)
                    items.Add(new(type, places, isPlaced: true));
            }
            chunk.Blocks[i] = new(new Bounds((least + most) * 0.5f, most - least), items);
        }
        return chunk;
    }

    static ZVegetationBlock Grow(ZVegetationData data, VegetationGround ground, ref PlantRandom random, float west, float south, float size, Vector3 origin)
    {
        var items = new List<ZVegetationItem>();
        var places = new List<PlantPlace>();
        float low = float.MaxValue, high = float.MinValue;
        foreach (var type in data.ItemTypeList)
        {
            places.Clear();
            // The number of tries, not of plants: 0.5 per square metre gives 800 on 40 x 40
            // metres, of which about 200 stay where the density is 0.25.
            for (var left = (int)(type.PerSquareMetre * size * size); left > 0; left--)
            {
                // The order and number of the draws fix the layout. One more or one fewer moves
                // every later plant of the block, also those of the following kinds.
                float x = west + random.Next() * size, z = south + random.Next() * size, chance = random.Next();
                var density = ground.DensityAt(x, z, type.Channel);
                // As chance is below 1, a density of 1 passes every try, and a density of 0 none.
                if (chance >= density || density < type.LeastValue || density > type.MostValue || type.Groups > 0 && !IsTurn(data, type, x, z))
                    continue;
                float turn = random.Next() * 2 * MathF.PI, scale = type.LeastScale + (type.MostScale - type.LeastScale) * random.Next();
                var height = ground.HeightAt(x, z);
                (low, high) = (MathF.Min(low, height), MathF.Max(high, height));
                var own = type.Colours.Length == 0 ? new Color32(128, 128, 128, 255) : type.Colours[(int)(random.Next() * type.Colours.Length)];
                // Flowers keep their colours, whatever they grow on.
                places.Add(new(origin + new Vector3(x, height - origin.Y, z), MathF.Sin(turn) * scale, MathF.Cos(turn) * scale, type.Groups > 0 ? own : Tinted(own, ground.TintAt(x, z))));
            }
            // Only now is the final count known, by which the alpha is shared out.
            for (var i = 0; i < places.Count; i++)
                places[i] = places[i] with { Colour = places[i].Colour with { A = (byte)(256 * i / places.Count) } };
            if (places.Count > 0)
                items.Add(new(type, [.. places]));
        }
        if (items.Count == 0)
            return new(default, items);
        // From the lowest foot to above the highest: ground between 10 and 12 gives a height of 5
        // and a centre at 12.5.
        var extents = new Vector3(size, high + TallestPlant - low, size);
        return new(new Bounds(new Vector3(origin.X + west, low, origin.Z + south) + extents * 0.5f, extents), items);
    }

    /// <summary>Whether the patch belongs to this kind.</summary>
    static bool IsTurn(ZVegetationData data, ZVegetationType type, float x, float z)
    {
        // Counts the grouped kinds of this channel and notes the position of this one among them,
        // so the order of ItemTypeList decides who gets which patch.
        int kinds = 0, own = 0;
        foreach (var other in data.ItemTypeList)
        {
            if (other.Channel != type.Channel || other.Groups <= 0)
                continue;
            if (ReferenceEquals(other, type))
                own = kinds;
            kinds++;
        }
        // The seed comes from the patch and not from the block, so patches run on across borders
        // and kinds with equal Groups draw the same number. With Groups 4, the point (9, 5) lies
        // in patch (2, 1), seed 15839; a draw of 0.5 among 3 kinds picks number 1.
        var patch = new PlantRandom((uint)((int)(x / type.Groups) * 7919 + (int)(z / type.Groups)));
        return (int)(patch.Next() * kinds) == own;
    }

    static Color32 Tinted(Color32 a, Color32 b) => new(Times(a.R, b.R), Times(a.G, b.G), Times(a.B, b.B), 255);

    /// <summary>
    /// 128 leaves a colour as it is: 200 with 64 gives 100, while 255 with 255 would give 508 and
    /// stops at 255.
    /// </summary>
    static byte Times(byte a, byte b) => (byte)Math.Min(a * b / 128, 255);

    /// <summary>The axes of a plant as it stands in the land.</summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Placement(Vector3 Right, Vector3 Up, Vector3 Ahead, Vector3 Position);
}
