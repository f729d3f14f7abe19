using System.Text;
using System.Text.Json.Nodes;

namespace VexorServer.Publisher;

/// <param name="Location">Where the browser goes on.</param>
public sealed record WebAnswer(int Status, string ContentType, byte[] Body, string? Location = null)
{
    public static WebAnswer Of(byte[] body, string contentType) => new(200, contentType, body);

    public static WebAnswer Json(JsonNode content) => new(200, "application/json", Encoding.UTF8.GetBytes(content.ToJsonString()));

    /// <summary>Texts in it that came from outside have to be encoded before.</summary>
    public static WebAnswer Page(string html) => new(200, "text/html; charset=utf-8", Encoding.UTF8.GetBytes(html));

    public static WebAnswer Redirect(string address) => new(302, "text/plain", [], address);

    public static WebAnswer Refuse(int status) => new(status, "text/plain", []);
}
