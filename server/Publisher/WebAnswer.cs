using System.Net.Http.Headers;
using System.Text;
using System.Text.Json.Nodes;

namespace VexorServer.Publisher;

/// <param name="Location">Where the browser goes on.</param>
/// <param name="Range">Which part of a file it is.</param>
public sealed record WebAnswer(int Status, string ContentType, byte[] Body, string? Location = null, string? Range = null)
{
    public static WebAnswer Of(byte[] body, string contentType) => new(200, contentType, body);

    /// <summary>The part of a file that was asked for, else all of it.</summary>
    public static WebAnswer Part(byte[] file, WebRequest request)
    {
        const string type = "application/octet-stream";
        if (!RangeHeaderValue.TryParse(request.Headers["Range"], out var range) || range.Ranges.FirstOrDefault() is not { From: { } from } part || from >= file.Length)
            return Of(file, type);
        var to = Math.Min(part.To ?? long.MaxValue, file.Length - 1);
        return new(206, type, file[(int)from..(int)(to + 1)], Range: $"bytes {from}-{to}/{file.Length}");
    }

    public static WebAnswer Json(JsonNode content) => new(200, "application/json", Encoding.UTF8.GetBytes(content.ToJsonString()));

    /// <summary>Texts in it that came from outside have to be encoded before.</summary>
    public static WebAnswer Page(string html) => new(200, "text/html; charset=utf-8", Encoding.UTF8.GetBytes(html));

    public static WebAnswer Redirect(string address) => new(302, "text/plain", [], address);

    public static WebAnswer Refuse(int status) => new(status, "text/plain", []);
}
