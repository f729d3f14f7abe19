using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using Orvex.Core;
using Orvex.SDK;
using Orvex.ZUi;
using VeltEngine;

namespace Orvex;

partial class LuaAsyncBridge
{
    public static string ColorToHtmlStringRGB(Color color)
    {
        Color32 bytes = color;
        return $"{bytes.R:X2}{bytes.G:X2}{bytes.B:X2}";
    }

    public static bool TryParseColorHtmlString(string hex, out Color color) => Color.TryParseHtml(hex, out color);

    /// <summary>The text, and a part of its digest by which the publisher sees that it comes from the game.</summary>
    public static string EncodeHalcyraSuperVipCode(string jsonString)
    {
        var code = Base64Url.EncodeToString(Encoding.UTF8.GetBytes(jsonString));
        var digest = MD5.HashData(Encoding.UTF8.GetBytes(code + GameContext.SuperVipSecret));
        return code + Convert.ToHexStringLower(digest, 4, 8);
    }

    /// <summary>Lets the publisher's pages write as the game does.</summary>
    public static void SetLantheFont()
    {
        if (ZSdfTextMgr.Instance.GetSourceFont() is { } font)
            ZLanthe.SetFont(font);
    }
}
