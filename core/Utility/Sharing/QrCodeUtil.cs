using VeltEngine;
using ZXing;
using ZXing.QrCode;

namespace Orvex;

/// <summary>Draws texts as QR codes and reads them back. Pictures are pixels, bottom row first, as textures take them.</summary>
public static partial class QrCodeUtil
{
    static readonly Color32 Dark = new(0, 0, 0, 255), Light = new(255, 255, 255, 255);

    static BarcodeReaderGeneric? reader_;

    /// <summary>The margin is in modules. A picture too small for the code comes out larger.</summary>
    public static Color32[]? GenerateQrCode(string? content, int width, int height, int margin)
    {
        if (string.IsNullOrEmpty(content))
        {
            EngineConsole.LogError("[QrCode]content is null");
            return null;
        }
        var options = new QrCodeEncodingOptions { Margin = margin, CharacterSet = "UTF-8" };
        var code = new QRCodeWriter().encode(content, BarcodeFormat.QR_CODE, width, height, options.Hints);
        var pixels = new Color32[code.Width * code.Height];
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = code[i % code.Width, code.Height - 1 - i / code.Width] ? Dark : Light;
        return pixels;
    }

    /// <summary>The text of the first code in a picture, or null.</summary>
    public static string? ScanQrCode(Color32[] colors, int width, int height)
    {
        var grey = new byte[width * height];
        for (var y = 0; y < height; y++)
        {
            var row = colors.AsSpan((height - 1 - y) * width, width);
            for (var x = 0; x < width; x++)
                grey[y * width + x] = (byte)((row[x].R + 2 * row[x].G + row[x].B) / 4);
        }
        reader_ ??= new();
        return reader_.Decode(new RGBLuminanceSource(grey, width, height, RGBLuminanceSource.BitmapFormat.Gray8))?.Text;
    }
}
