/*
 * Times two things: writing a 1920 by 1080 picture as PNG beside Skia's encoder, and adding
 * 100,000 errors to a filtered log of limited size beside a locked queue with compiled
 * expressions. Png decodes its own file once before the timing and compares a pixel. KeptErrors
 * looks only afterwards whether both sides ended with 2000 errors.
 */
using System.Text.RegularExpressions;
using Orvex.BugReport;
using SkiaSharp;
using VeltEngine;

namespace Benchmarks;

/// <summary>Photos become files, and errors are kept for reports.</summary>
static class Photos
{
    const int Width = 1920, Height = 1080, Errors = 100_000, Filters = 20, Kept = 2000;

    /// <summary>A picture with even parts, slopes and grain, as the world has them.</summary>
    [Measure("photos/png")]
    public static Result Png()
    {
        var picture = new Texture2D(Width, Height, TextureFormat.RGBA32, false);
        var random = new Random(3);
        var pixels = picture.GetPixels<Color32>();
        for (var i = 0; i < pixels.Length; i++)
        {
            var (x, y) = (i % Width, i / Width);
            // Grain of 0 to 11 lies on one half of the rows only. The highest red is 1919 / 10 +
            // 11 = 202, so no channel runs over a byte.
            var grain = y < Height / 2 ? random.Next(12) : 0;
            pixels[i] = new() { R = (byte)(x / 10 + grain), G = (byte)(y / 6 + grain), B = (byte)((x + y) / 14), A = 255 };
        }
        var bytes = picture.GetPixels<byte>().ToArray();
        using var peer = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        System.Runtime.InteropServices.Marshal.Copy(bytes, 0, peer.GetPixels(), bytes.Length);
        using var decoded = SKBitmap.Decode(ImageCodec.Png(picture));
        // The file's first row is the texture's last: pixel (5, 0) is compared with index 1079 *
        // 1920 + 5.
        Assert.True(decoded.Width == Width && decoded.GetPixel(5, 0).Green == pixels[(Height - 1) * Width + 5].G, "the picture is the same");
        return Result.Compare(() => ImageCodec.Png(picture), () =>
        {
            using var data = peer.Encode(SKEncodedImageFormat.Png, 100);
        }, 1, 5);
    }

    [Measure("reports/errors")]
    public static Result KeptErrors()
    {
        var expressions = Enumerable.Range(0, Filters).Select(i => $"^trouble {i} with .*shader").ToArray();
        // Filters 0 to 19 hit only messages with the same number and the word shader, so 0, 3, 6,
        // 9, 12, 15 and 18: 7 of 1000 are dropped, and far more than 2000 remain.
        var messages = Enumerable.Range(0, 1000).Select(i => $"trouble {i} with the {(i % 3 == 0 ? "shader" : "sound")} of something").ToArray();
        var log = new ErrorLog(Kept);
        log.Filter(expressions);
        var filters = expressions.Select(expression => new Regex(expression, RegexOptions.Compiled | RegexOptions.CultureInvariant)).ToArray();
        var queue = new Queue<(LogKind, string, string, DateTime)>();
        var result = Result.Compare(() =>
        {
            for (var i = 0; i < Errors; i++)
                log.Add(LogKind.Error, messages[i % messages.Length], "");
        }, () =>
        {
            for (var i = 0; i < Errors; i++)
            {
                var message = messages[i % messages.Length];
                if (filters.Any(filter => filter.IsMatch(message)))
                    continue;
                // Taken after the filters, so a dropped message costs no lock.
                lock (queue)
                {
                    // The oldest goes before the new one comes, so the queue never holds more than
                    // Kept.
                    if (queue.Count == Kept)
                        queue.Dequeue();
                    queue.Enqueue((LogKind.Error, message, "", DateTime.Now));
                }
            }
        }, Errors);
        Assert.True(log.Count == Kept && queue.Count == Kept, "as many are kept");
        return result;
    }
}
