/*
 * Reads a whole file of the folder into native memory and hands the block to the caller.
 */
using System.Buffers;

namespace Halvor.Table;

/// <summary>Table files that lie in a folder.</summary>
public sealed class FolderSource(string folder) : ITableSource
{
    public int SeasonId { get; set; }

    public bool Exists(string file) => File.Exists(Path.Combine(folder, file));

    public IMemoryOwner<byte>? Read(string file)
    {
        if (!Exists(file))
            return null;
        using var handle = File.OpenHandle(Path.Combine(folder, file));
        var length = (int)RandomAccess.GetLength(handle);
        // An empty file counts as missing, so callers get no block of zero length.
        if (length == 0)
            return null;
        var block = new NativeBlock(length);
        // One read may return fewer bytes than asked for, so each pass continues at the count done
        // so far.
        for (var done = 0; done < length;)
        {
            var read = RandomAccess.Read(handle, block.GetSpan()[done..], done);
            // No bytes before the expected length means the file ended early; without this the
            // loop would never finish.
            if (read == 0)
                throw new EndOfStreamException(file);
            done += read;
        }
        return block;
    }
}
