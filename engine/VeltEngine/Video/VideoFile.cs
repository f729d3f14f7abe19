using System.Buffers;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;
using StbImageSharp;

namespace VeltEngine;

/// <summary>A video whose pictures are JPEG files, so that any of them can be read alone and on any thread.</summary>
sealed class VideoFile : IDisposable
{
    const int Channels = 4;

    readonly SafeFileHandle file;

    VideoFile(SafeFileHandle file)
    {
        this.file = file;
        Track = VideoTrack.Read(file);
        Span<byte> start = stackalloc byte[2];
        if (RandomAccess.Read(file, start, Track[0].Offset) < start.Length || start is not [0xFF, 0xD8])
            throw new NotSupportedException("Only videos made of JPEG pictures can be played.");
    }

    public VideoTrack Track { get; }

    /// <param name="address">A path, or an address of the web.</param>
    public static async Task<VideoFile> Open(string address)
    {
        var isAddress = address.Contains("://");
        var file = isAddress && new Uri(address) is { IsFile: false } web ? await Download(web)
            : File.OpenHandle(isAddress ? new Uri(address).LocalPath : address);
        try
        {
            return new(file);
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    /// <summary>Top row first, in memory of its own that <see cref="Free"/> gives back; 0 when the picture is damaged.</summary>
    public unsafe nint Decode(int frame)
    {
        var (offset, size) = Track[frame];
        var bytes = ArrayPool<byte>.Shared.Rent(size);
        try
        {
            var read = RandomAccess.Read(file, bytes.AsSpan(0, size), offset);
            int width, height, channels;
            var pixels = (nint)StbImage.stbi__load_and_postprocess_8bit(new(new MemoryStream(bytes, 0, read)), &width, &height, &channels, Channels);
            if (pixels == 0 || (width, height) == (Track.Width, Track.Height))
                return pixels;
            Free(pixels);
            return 0;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(bytes);
        }
    }

    public static void Free(nint pixels) => Marshal.FreeHGlobal(pixels);

    public void Dispose() => file.Dispose();

    /// <summary>Into a file that goes with its handle.</summary>
    static async Task<SafeFileHandle> Download(Uri address)
    {
        using var client = new HttpClient();
        await using var source = await client.GetStreamAsync(address);
        var file = File.OpenHandle(Path.GetTempFileName(), FileMode.Create, FileAccess.ReadWrite, options: FileOptions.DeleteOnClose);
        try
        {
            var block = new byte[1 << 16];
            for (long at = 0; await source.ReadAsync(block) is var read and > 0; at += read)
                await RandomAccess.WriteAsync(file, block.AsMemory(0, read), at);
            return file;
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }
}
