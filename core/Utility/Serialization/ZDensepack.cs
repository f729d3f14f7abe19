/*
 * Turns records into MemoryPack bytes and back, with Brotli around them if the caller asks for it.
 * Files of the game and of the device both go through Read, which copies the rest of a stream into
 * memory and decodes it there; text assets are decoded from their loaded bytes. The loaders differ
 * in how they fail: game files and text assets pass errors on, local files turn them into a
 * default.
 */
using System.Runtime.InteropServices;
using DAraz;
using MemoryPack;
using MemoryPack.Compression;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.AOT.ZDensepack;

/// <summary>Records as bytes, in memory and in files. Bytes do not tell whether they are compressed: the caller knows.</summary>
public static class ZDensepack
{
    /// <summary>
    /// Near the low end of Brotli's scale of 0 to 11, where speed counts more than size.
    /// </summary>
    const int BrotliQuality = 1;
    const int BrotliWindow = 22;

    public static byte[] Serialize<T>(T? data) => MemoryPackSerializer.Serialize(data);

    public static byte[] SerializeBrotli<T>(T? data)
    {
        using var compressor = new BrotliCompressor(BrotliQuality, BrotliWindow);
        MemoryPackSerializer.Serialize(compressor, data);
        return compressor.ToArray();
    }

    /// <summary>Makes the file's folder too. An old file stays whole until the new one is.</summary>
    public static byte[] SerializeAndSave<T>(T? data, string filePath, CompressType compressType = CompressType.None)
    {
        // Only Brotli compresses; another value of compressType gives plain bytes.
        var bytes = compressType == CompressType.Brotli ? SerializeBrotli(data) : Serialize(data);
        // A bare file name has an empty folder part, which CreateDirectory would reject.
        if (Path.GetDirectoryName(filePath) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
        // In the same folder as the target, so that the move is a rename and not a copy between
        // volumes.
        var next = filePath + ".new";
        using (var file = new FileStream(next, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            file.Write(bytes);
            // Has to come before the move, or a power cut could leave the final name on a file
            // whose contents never reached the disk.
            file.Flush(flushToDisk: true);
        }
        File.Move(next, filePath, overwrite: true);
        return bytes;
    }

    public static T? Deserialize<T>(ReadOnlySpan<byte> byteData) => MemoryPackSerializer.Deserialize<T>(byteData);

    public static T? DeserializeBrotli<T>(ReadOnlySpan<byte> byteData)
    {
        using var decompressor = new BrotliDecompressor();
        // The decompressed data belongs to the decompressor, so the record is built before that is
        // disposed.
        return MemoryPackSerializer.Deserialize<T>(decompressor.Decompress(byteData));
    }

    /// <summary>Reads a file of the game's data; a missing one gives the default, a damaged one fails.</summary>
    public static T? Deserialize<T>(string filePath, CompressType compressType = CompressType.None)
    {
        try
        {
            using var file = GameFiles.ReadStream(filePath);
            return file == null ? default : Read<T>(file, compressType);
        }
        catch (Exception e)
        {
            ZDebug.LogError("ZDensepack Deserialize Error filePath: " + filePath + " error: " + e.Message);
            throw;
        }
    }

    /// <summary>Reads a file of the device; what is missing or cannot be read gives the default.</summary>
    public static T? DeserializeLocal<T>(string filePath, CompressType compressType = CompressType.None)
    {
        if (!File.Exists(filePath))
            return default;
        // Also covers a file that vanishes after the check above. The caller cannot tell a missing
        // file from a damaged one, except by the log.
        try
        {
            using var file = File.OpenRead(filePath);
            return Read<T>(file, compressType);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
            return default;
        }
    }

    /// <summary>
    /// Takes the stream as uncompressed.
    /// </summary>
    public static ValueTask<T?> DeserializeAsync<T>(Stream stream) => MemoryPackSerializer.DeserializeAsync<T>(stream);

    /// <summary>Reads a text asset.</summary>
    public static async VeltTask<T?> DeserializeAsync<T>(string filePath, uint token, CompressType compressType = CompressType.None)
    {
        LoadedText? asset = null;
        try
        {
            // allowFail stays false, so a missing asset counts as an error.
            asset = await GameFiles.Source.LoadTextAsync(filePath, token);
            return compressType == CompressType.Brotli ? DeserializeBrotli<T>(asset!.Bytes) : Deserialize<T>(asset!.Bytes);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Cancellation passes by without a log entry, since it is no failure.
            ZDebug.LogError(e, e.Message);
            throw;
        }
        finally
        {
            // Runs after decoding, successful or not; asset is still null if loading itself
            // failed.
            if (asset != null)
                GameFiles.Source.ReleaseText(asset);
        }
    }

    static unsafe T? Read<T>(Stream file, CompressType compressType)
    {
        // Counts from the current position. Above 2,147,483,647 bytes the cast throws instead of
        // wrapping to a wrong length.
        var length = checked((int)(file.Length - file.Position));
        var buffer = NativeMemory.Alloc((nuint)length);
        try
        {
            var bytes = new Span<byte>(buffer, length);
            // The memory is not cleared when allocated, so it must be filled completely; a stream
            // that ends early throws here.
            file.ReadExactly(bytes);
            return compressType == CompressType.Brotli ? DeserializeBrotli<T>(bytes) : Deserialize<T>(bytes);
        }
        finally
        {
            // The garbage collector does not know this memory, so it is freed here on failure too,
            // and only once decoding is over.
            NativeMemory.Free(buffer);
        }
    }
}
