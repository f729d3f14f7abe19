using System.Globalization;
using System.Text;

namespace COM.Corvane.PC;

partial class CorvaneRequest
{
    /// <summary>In the order in which they are signed.</summary>
    internal static SortedDictionary<string, string> GetCorvaneHeader()
    {
        var param = CorvaneInitParam.GetParam()!;
        var headers = new SortedDictionary<string, string>(StringComparer.Ordinal)
        {
            ["X-Timestamp"] = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture),
            ["X-Nonce"] = CorvaneStringUtil.GetUUID(),
            ["Corvane-Agent"] = "Corvane-PC-UA",
            ["X-Key"] = param.appKey!,
            ["X-Channel-Key"] = param.appChannelKey!,
            ["X-Version"] = "1",
            ["Accept"] = "application/json; charset=utf-8",
        };
        var token = CorvaneStringUtil.LoadUser()?.accountToken ?? CorvaneStringUtil.GetString(CorvaneStringUtil.PendingTokenKey);
        if (!CorvaneStringUtil.IsEmpty(token))
            headers["X-AccessToken"] = token;
        return headers;
    }

    /// <param name="body">The very text that is sent.</param>
    internal static SortedDictionary<string, string> Sign(string url, SortedDictionary<string, string> headers, string body)
    {
        var (keys, text) = GetSignDic(url, headers, body);
        headers["X-Signature-Headers"] = keys;
        headers["X-Signature"] = CorvaneStringUtil.HmacSHA256AndBase64(text, CorvaneInitParam.GetParam()!.appChannelSecret!);
        return headers;
    }

    internal static (string WillSignKeys, string WillSignStrings) GetSignDic(string fullUrl, SortedDictionary<string, string> header, string body)
    {
        var address = new Uri(fullUrl);
        var names = header.Keys.Where(name => name.StartsWith("X-", StringComparison.Ordinal)).ToArray();
        var text = new StringBuilder($"POST&{header["Accept"]}&");
        foreach (var name in names)
            text.Append(name).Append(':').Append(header[name]).Append('&');
        text.Append(Uri.UnescapeDataString(address.AbsolutePath)).Append('&').Append(address.Query).Append('&').Append(CorvaneStringUtil.GetBase64(body));
        return (string.Join(',', names), text.ToString());
    }
}
