/*
 * Lays packed assets out as one bundle: header, entry table, names, checksum, then the contents at
 * aligned offsets. All sizes are worked out first, so the array is made once and entries can name
 * offsets before the bytes are there.
 */
using VeltEngine;

namespace VeltContent.Bundles;

static class BundleWriter
{
    public static byte[] Write(uint hash, IEnumerable<PackedAsset> assets, Func<string, uint> hashOf)
    {
        // Sorted, so that the order of the input does not change the file. Entries, names and
        // contents all follow this order.
        var packed = assets.OrderBy(asset => asset.Address, StringComparer.Ordinal).ThenBy(asset => asset.Kind).ToArray();
        var names = new MemoryStream();
        using (var writer = new BinaryWriter(names, System.Text.Encoding.UTF8, leaveOpen: true))
            foreach (var asset in packed)
                writer.Write(asset.Address);

        var contents = Align(BundleFile.HeaderSize + packed.Length * BundleFile.EntrySize + sizeof(uint) + names.Length + sizeof(uint));
        var total = packed.Aggregate(contents, (at, asset) => Align(at + asset.Bytes.Length));
        var file = new byte[total];
        using var into = new BinaryWriter(new MemoryStream(file));
        into.Write(BundleFile.Magic);
        into.Write(BundleFile.Version);
        into.Write((ushort)0);
        into.Write(checked((uint)total));
        into.Write(hash);
        into.Write(packed.Length);
        var offset = contents;
        foreach (var asset in packed)
        {
            into.Write(hashOf(asset.Address));
            into.Write((ushort)asset.Kind);
            into.Write((ushort)asset.Codec);
            into.Write((uint)offset);
            into.Write(asset.Bytes.Length);
            into.Write(asset.Length);
            into.Write(BundleFile.Checksum(asset.Bytes.Span));
            offset = Align(offset + asset.Bytes.Length);
        }
        into.Write((uint)names.Length);
        into.Write(names.ToArray());
        // Covers all that stands before it; the contents have checksums of their own in their
        // entries.
        into.Write(BundleFile.Checksum(file.AsSpan(0, (int)into.BaseStream.Position)));
        foreach (var asset in packed)
        {
            // Takes the same steps as the offsets above, so each content lands where its entry
            // says.
            into.BaseStream.Position = Align(into.BaseStream.Position);
            into.Write(asset.Bytes.Span);
        }
        return file;
    }

    /// <summary>
    /// Rounds up, which works for powers of two only: with 16, 17 would become 32 and 16 would
    /// stay.
    /// </summary>
    static long Align(long at) => at + BundleFile.Alignment - 1 & -BundleFile.Alignment;
}
