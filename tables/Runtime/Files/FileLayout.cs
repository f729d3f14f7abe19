/*
 * Turns the bytes of a file into sections, which are offsets and lengths rather than copies.
 * ReadTable and ReadRecord walk one Cursor from the front, so the order of their calls is the file
 * format. Both end in ReadPools, and a size that does not fit stops the walk with an
 * InvalidDataException.
 */
using System.Buffers.Binary;

namespace Halvor.Table;

/// <summary>Where the parts of a table or record file lie. Reading it checks every size in the file against the file's length.</summary>
readonly struct FileLayout
{
    public const int ReservedSize = 8;

    public int Count { get; private init; }
    public Section Keys { get; private init; }
    public Section Records { get; private init; }
    public Section[] Pools { get; private init; }

    /// <summary>
    /// A block of 48 bytes with 3 rows gives 16 per row; a record file has no row count and so
    /// gives 0.
    /// </summary>
    public int RecordSize => Count == 0 ? 0 : Records.Length / Count;

    public readonly record struct Section(int Start, int Length);

    public static FileLayout ReadTable(ReadOnlySpan<byte> file)
    {
        var cursor = new Cursor(file);
        cursor.Take(ReservedSize, "header");
        var rows = cursor.Int32("row count");
        var pools = cursor.Int32("pool count");
        var size = cursor.Int32("row block size");
        // The initializers run in written order and each moves the cursor, so reordering them
        // would misread the file. With 3 rows, the keys start at 8 + 3 * 4 = 20 and the rows at 20
        // + 24 = 44.
        return new()
        {
            Count = rows,
            Keys = cursor.Take((long)rows * sizeof(long), "keys"),
            Records = cursor.Take(size, "rows"),
            Pools = ReadPools(ref cursor, pools),
        };
    }

    public static FileLayout ReadRecord(ReadOnlySpan<byte> file)
    {
        var cursor = new Cursor(file);
        cursor.Take(ReservedSize, "header");
        var pools = cursor.Int32("pool count");
        var size = cursor.Int32("record size");
        return new() { Records = cursor.Take(size, "record"), Pools = ReadPools(ref cursor, pools) };
    }

    static Section[] ReadPools(ref Cursor cursor, int count)
    {
        // Indexed by kind, so slot 0 stays unused; a kind absent from the file keeps an empty
        // section, and a repeated one keeps its last.
        var pools = new Section[PoolKinds.Count + 1];
        for (var i = 0; i < count; i++)
        {
            var kind = cursor.Int32("pool type");
            var data = cursor.Take(cursor.Int32("pool size"), "pool");
            // The data is already taken here, so an unknown kind is skipped and the next pool is
            // still read from its proper place.
            if (kind is < 1 or > PoolKinds.Count)
                VeltEngine.EngineConsole.Write(VeltEngine.LogKind.Warning, false, $"error pool type {kind}");
            else
                pools[kind] = data;
        }
        return pools;
    }

    ref struct Cursor(ReadOnlySpan<byte> file)
    {
        readonly ReadOnlySpan<byte> file = file;
        int position;

        public int Int32(string what) => BinaryPrimitives.ReadInt32LittleEndian(file[Take(sizeof(int), what).Start..]);

        public Section Take(long length, string what)
        {
            // Comparing with the bytes that remain avoids overflow, and the long parameter lets a
            // huge row count arrive unwrapped; past this check the casts to int lose nothing.
            if (length < 0 || length > file.Length - position)
                throw new InvalidDataException($"{what} of {length} bytes at {position} is outside the file of {file.Length} bytes");
            var section = new Section(position, (int)length);
            position += (int)length;
            return section;
        }
    }
}
