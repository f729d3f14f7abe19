using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace VeltEngine.Files;

/// <summary>Bytes of a file in native memory, handed to a caller who releases them. Without bytes there is no memory.</summary>
readonly unsafe struct FileBlock(nint address, int length)
{
    public nint Address => address;
    public int Length => length;

    /// <summary>From <paramref name="offset"/> of the file to its end; the file is the part of <paramref name="source"/> at <paramref name="start"/>.</summary>
    public static FileBlock Read(SafeFileHandle source, long start, long length, int offset)
    {
        if (offset < 0 || offset > length)
            throw new InvalidDataException($"it has {length} bytes, {offset} were to be skipped");
        var wanted = checked((int)(length - offset));
        if (wanted == 0)
            return default;
        var block = NativeMemory.Alloc((nuint)wanted);
        try
        {
            for (var done = 0; done < wanted;)
            {
                var read = RandomAccess.Read(source, new Span<byte>((byte*)block + done, wanted - done), start + offset + done);
                if (read == 0)
                    throw new InvalidDataException("the file ends too early");
                done += read;
            }
        }
        catch
        {
            NativeMemory.Free(block);
            throw;
        }
        return new((nint)block, wanted);
    }

    public static FileBlock Read(string path, int offset)
    {
        using var file = File.OpenHandle(path);
        return Read(file, 0, RandomAccess.GetLength(file), offset);
    }

    public static FileBlock Copy(ReadOnlySpan<byte> bytes)
    {
        if (bytes.IsEmpty)
            return default;
        var block = NativeMemory.Alloc((nuint)bytes.Length);
        bytes.CopyTo(new Span<byte>(block, bytes.Length));
        return new((nint)block, bytes.Length);
    }
}
