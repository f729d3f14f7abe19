/*
 * Reads height, plant density and ground colour out of one packed byte array, which it keeps and
 * reinterprets as samples at each query instead of unpacking it. The constructor checks the head
 * against the length, and the queries rely on that for their indices. Positions are metres from
 * the south-west corner, and those outside are pulled to the edge.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Halvor.Rendering;

/// <summary>
/// Samples of the ground side by side from the south-west: height in steps, densities of four groups of plants, colour of the
/// ground. Before them: columns, rows, metres between samples, height of the lowest step and of each.
/// </summary>
sealed class VegetationGround
{
    const int HeadSize = 20;

    readonly byte[] bytes;
    readonly int columns, rows;
    readonly float spacing, lowest, step;

    public VegetationGround(byte[] bytes)
    {
        this.bytes = bytes;
        var head = bytes.AsSpan(0, HeadSize);
        (columns, rows) = (BinaryPrimitives.ReadInt32LittleEndian(head), BinaryPrimitives.ReadInt32LittleEndian(head[4..]));
        (spacing, lowest, step) = (BinaryPrimitives.ReadSingleLittleEndian(head[8..]), BinaryPrimitives.ReadSingleLittleEndian(head[12..]), BinaryPrimitives.ReadSingleLittleEndian(head[16..]));
        // Two samples each way are the least that HeightAt can blend. The product is taken as long
        // so that huge counts cannot wrap round to a length that fits.
        if (columns < 2 || rows < 2 || spacing <= 0 || bytes.Length != HeadSize + (long)columns * rows * Marshal.SizeOf<Sample>())
            throw new InvalidDataException($"The ground of plants with {columns} x {rows} samples has {bytes.Length} bytes.");
    }

    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    struct Sample
    {
        public ushort Height;
        public byte First, Second, Third, Fourth, Red, Green, Blue, Unused;

        public readonly byte this[int channel] => channel switch { 0 => First, 1 => Second, 2 => Third, _ => Fourth };
    }

    ReadOnlySpan<Sample> Samples => MemoryMarshal.Cast<byte, Sample>(bytes.AsSpan(HeadSize));

    public float HeightAt(float x, float z)
    {
        var samples = Samples;
        // Stopping short of the last sample leaves a neighbour to the east and north: with 3
        // columns the most is 1.999, so left is 1 and left + 1 is the last.
        float column = Math.Clamp(x / spacing, 0, columns - 1.001f), row = Math.Clamp(z / spacing, 0, rows - 1.001f);
        int left = (int)column, below = (int)row, at = below * columns + left;
        float east = column - left, north = row - below;
        return lowest + step * (Between(samples[at].Height, samples[at + 1].Height, east) * (1 - north)
            + Between(samples[at + columns].Height, samples[at + columns + 1].Height, east) * north);

        static float Between(float a, float b, float share) => a + (b - a) * share;
    }

    /// <summary>0 to 1.</summary>
    public float DensityAt(float x, float z, int channel) => Samples[Nearest(x, z)][channel] / 255f;

    /// <summary>As factors of 0 to 2.</summary>
    public Color32 TintAt(float x, float z) => Samples[Nearest(x, z)] is var sample ? new Color32(sample.Red, sample.Green, sample.Blue, 255) : default;

    /// <summary>
    /// Adding a half before the cut rounds to the nearest sample: at a spacing of 2, x = 5 gives
    /// 2.5 + 0.5, column 3.
    /// </summary>
    int Nearest(float x, float z) => Math.Clamp((int)(z / spacing + 0.5f), 0, rows - 1) * columns + Math.Clamp((int)(x / spacing + 0.5f), 0, columns - 1);
}
