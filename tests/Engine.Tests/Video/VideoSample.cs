/*
 * Builds a minimal MP4 in memory and writes it to a temporary file, which the caller has to
 * delete. Write puts the pictures into an mdat box and the moov index behind it, while Box and
 * Words supply the nested, big-endian layout of the format.
 */
using System.Buffers.Binary;
using System.Text;
using VeltEngine;

namespace Engine.Tests;

/// <summary>Writes small MP4 files of one-coloured JPEG pictures.</summary>
static class VideoSample
{
    const int Width = 32, Height = 16, Scale = 1000;

    /// <param name="duration">Of each picture, in milliseconds.</param>
    public static string Write(int duration, params Color32[] pictures)
    {
        var files = pictures.Select(Jpeg).ToArray();
        var media = Box("mdat", files.SelectMany(file => file).ToArray());
        var entry = new byte[86];
        BinaryPrimitives.WriteInt32BigEndian(entry, entry.Length);
        "jpeg"u8.CopyTo(entry.AsSpan(4));
        BinaryPrimitives.WriteInt16BigEndian(entry.AsSpan(32), Width);
        BinaryPrimitives.WriteInt16BigEndian(entry.AsSpan(34), Height);

        // The pictures form one chunk that begins at byte 8, right after the size and name of
        // mdat. This holds only while mdat is the first box of the file.
        var table = Box("stbl",
            Box("stsd", Words(0, 1), entry), Box("stts", Words(0, 1, files.Length, duration)),
            Box("stsc", Words(0, 1, 1, files.Length, 1)), Box("stsz", Words([0, 0, files.Length, .. files.Select(file => file.Length)])),
            Box("stco", Words(0, 1, 8)));
        var track = Box("trak", Box("mdia", Box("mdhd", Words(0, 0, 0, Scale, files.Length * duration, 0)),
            Box("hdlr", Words(0, 0), "vide"u8.ToArray(), new byte[13]), Box("minf", table)));
        var path = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.mp4");
        File.WriteAllBytes(path, [.. media, .. Box("moov", track)]);
        return path;
    }

    static byte[] Jpeg(Color32 color)
    {
        var picture = new Texture2D(Width, Height, GraphicsFormat.R8G8B8A8_SRGB);
        picture.GetPixels<Color32>().Fill(color);
        return ImageCodec.Jpg(picture, 95);
    }

    static byte[] Box(string name, params byte[][] content)
    {
        var all = content.SelectMany(part => part).ToArray();
        // The size includes the 8 bytes of size and name: 12 bytes of content make a box of 20.
        return [.. Words(all.Length + 8), .. Encoding.ASCII.GetBytes(name), .. all];
    }

    /// <summary>
    /// On a little-endian machine the reversed word comes out big-endian: 8 gives the bytes 0, 0,
    /// 0, 8.
    /// </summary>
    static byte[] Words(params int[] words) => [.. words.SelectMany(word => BitConverter.GetBytes(BinaryPrimitives.ReverseEndianness(word)))];
}
