/*
 * Opens and checks the file in Prepare, then registers the bundle and adds its shaders in
 * Integrate, which is called until it returns true. The file field links the two: null means that
 * opening failed. A failed job leaves the operation without a bundle and has logged the reason.
 */
using System.IO.Hashing;

namespace VeltEngine;

/// <summary>Opens a bundle. Its shaders are loaded at once, since materials ask for them by name.</summary>
sealed class BundleJob(BundleOperation operation, string path, uint crc, long offset) : LoadJob(operation)
{
    BundleFile? file;
    BundleShaders? shaders;

    protected override void Prepare()
    {
        try
        {
            file = new(path, offset);
            // A checksum of 0 means that none is asked for.
            if (crc != 0 && crc != Crc())
                throw new InvalidDataException($"{path}: the bundle does not have the checksum {crc:x8}.");
            shaders = new(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            EngineConsole.LogError(e.Message);
            // Still null if the constructor itself threw; otherwise the file is open and has no
            // other owner yet.
            file?.Dispose();
            file = null;
        }
    }

    public override bool Integrate()
    {
        if (file == null)
            return true;
        // Only the first call gets here; later ones find the bundle set and go on with the
        // shaders.
        if (operation.Bundle is null)
        {
            var bundle = new AssetBundle(file) { Name = Path.GetFileName(path) };
            // Refused when the bundle is open already. This job's file is then closed, and the job
            // ends.
            if (!bundle.Register())
            {
                EngineConsole.LogError($"{path}: bundle {file.Hash} is open already.");
                file.Dispose();
                return true;
            }
            operation.Bundle = bundle;
        }
        // One call of AddNext each time, which spreads the shaders over several calls.
        return !shaders!.AddNext(operation.Bundle);
    }

    /// <summary>
    /// Sums the bundle alone: from the offset on, for its total length, through a stream of its
    /// own.
    /// </summary>
    uint Crc()
    {
        using var stream = File.OpenRead(path);
        stream.Position = offset;
        var sum = new Crc32();
        var buffer = new byte[1 << 16];
        for (long left = file!.TotalLength; left > 0;)
        {
            // A read may bring less than was asked for, so the loop counts what really came.
            var read = stream.Read(buffer, 0, (int)Math.Min(left, buffer.Length));
            if (read == 0)
                break;
            sum.Append(buffer.AsSpan(0, read));
            left -= read;
        }
        return sum.GetCurrentHashAsUInt32();
    }
}
