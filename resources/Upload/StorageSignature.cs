using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Orvex.ZGame;

/// <summary>
/// Signs requests to an object storage (AWS Signature Version 4): the secret makes a key for the day, the region and the
/// service, and that signs a digest of everything that matters in the request.
/// </summary>
sealed class StorageSignature(string accessKey, string secretKey, string sessionToken, string region, DateTime time)
{
    const string Algorithm = "AWS4-HMAC-SHA256", Service = "s3", End = "aws4_request";

    readonly string stamp = time.ToString("yyyyMMdd'T'HHmmss'Z'", CultureInfo.InvariantCulture);

    string Day => stamp[..8];
    string Scope => $"{Day}/{region}/{Service}/{End}";

    public static string PathOf(string key) => "/" + string.Join('/', key.TrimStart('/').Split('/').Select(Uri.EscapeDataString));

    /// <summary>All headers to add to the request, the signature among them.</summary>
    /// <param name="more">Headers that the request has besides and that are signed too.</param>
    public Dictionary<string, string> HeadersOf(string method, Uri url, ReadOnlySpan<byte> content, params ReadOnlySpan<(string, string)> more)
    {
        var headers = new Dictionary<string, string>
        {
            ["x-amz-content-sha256"] = Hex(SHA256.HashData(content)),
            ["x-amz-date"] = stamp,
        };
        if (sessionToken != "")
            headers.Add("x-amz-security-token", sessionToken);

        var signed = new SortedDictionary<string, string>(headers, StringComparer.Ordinal) { ["host"] = url.Authority };
        foreach (var (name, value) in more)
            signed.Add(name, value);
        var names = string.Join(';', signed.Keys);
        var request = $"{method}\n{url.AbsolutePath}\n\n{string.Concat(signed.Select(header => $"{header.Key}:{header.Value}\n"))}\n{names}\n{headers["x-amz-content-sha256"]}";
        var signature = Hex(Sign(Key, $"{Algorithm}\n{stamp}\n{Scope}\n{Hex(SHA256.HashData(Encoding.UTF8.GetBytes(request)))}"));
        headers.Add("Authorization", $"{Algorithm} Credential={accessKey}/{Scope},SignedHeaders={names},Signature={signature}");
        return headers;
    }

    byte[] Key => Sign(Sign(Sign(Sign(Encoding.UTF8.GetBytes("AWS4" + secretKey), Day), region), Service), End);

    static byte[] Sign(byte[] key, string text) => HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text));

    static string Hex(byte[] bytes) => Convert.ToHexStringLower(bytes);
}
