using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using COM.Corvane.SDK;

namespace COM.Corvane.PC;

/// <summary>Small things that dialogs and requests share.</summary>
static partial class CorvaneStringUtil
{
    const int LongestEmail = 254, ShortestPassword = 8, LongestPassword = 30, CodeDigits = 6;

    public static bool IsEmpty(string? str) => string.IsNullOrEmpty(str);

    public static bool IsEmail(string? str) => str is { Length: > 0 and <= LongestEmail } && Email().IsMatch(str.Trim());

    /// <summary>Letters, digits and underscores, not all of one kind.</summary>
    public static bool IsPassword(string? str) => str is { Length: >= ShortestPassword and <= LongestPassword } && Password().IsMatch(str.Trim());

    public static bool IsVerifyCode(string? str) => str?.Length == CodeDigits && VerifyCode().IsMatch(str.Trim());

    public static string GetUUID() => GetMD5Hash(Guid.NewGuid().ToString("N"));

    public static string GetMD5Hash(string input) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input)));

    public static string GetBase64(string str) => Convert.ToBase64String(Encoding.UTF8.GetBytes(str));

    /// <summary>The server wants the digits, not the bytes.</summary>
    public static string HmacSHA256AndBase64(string str, string secretKey) => GetBase64(HmacSha256Digest(str, secretKey));

    public static string HmacSha256Digest(string message, string secret) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(message)));

    /// <summary>The default where the member is missing. Numbers may come as texts.</summary>
    /// <exception cref="InvalidOperationException">The member is of another kind.</exception>
    public static T? ValueFromDic<T>(JsonObject? dic, string key)
    {
        if (dic?[key] is not { } value)
            return default;
        return typeof(T) == typeof(int) || typeof(T) == typeof(long) || typeof(T) == typeof(double)
            ? (T)Convert.ChangeType(value.ToString(), typeof(T), CultureInfo.InvariantCulture) : value.GetValue<T>();
    }

    /// <summary>What a token says. Whether it is genuine is the server's business.</summary>
    /// <exception cref="ArgumentException">It is no token.</exception>
    public static JsonObject DecodeJwt(string token) => token.Split('.') is [_, var payload, ..]
        ? PublisherJson.Parse(Encoding.UTF8.GetString(Base64UrlDecode(payload))) : throw new ArgumentException("Invalid JWT");

    public static byte[] Base64UrlDecode(string input)
    {
        var text = input.Replace('-', '+').Replace('_', '/');
        return Convert.FromBase64String(text + (text.Length % 4) switch { 2 => "==", 3 => "=", _ => "" });
    }

    [GeneratedRegex(@"[A-Z0-9a-z._%+-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,}")]
    private static partial Regex Email();

    [GeneratedRegex("^(?![0-9]+$)(?![a-zA-Z]+$)(?![_]+$)[0-9A-Za-z_]{8,30}$")]
    private static partial Regex Password();

    [GeneratedRegex("[0-9]{6}")]
    private static partial Regex VerifyCode();
}
