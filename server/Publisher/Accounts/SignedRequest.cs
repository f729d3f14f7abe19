using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace VexorServer.Publisher.Accounts;

/// <summary>A request of the account dialogs: its fields, and proof that it comes from an edition of the game and was not changed.</summary>
sealed class SignedRequest
{
    public static readonly TimeSpan GoodFor = TimeSpan.FromMinutes(10);

    readonly JsonObject fields;

    /// <exception cref="Refusal">It is not what it claims to be.</exception>
    public SignedRequest(WebRequest request, string secret, TimeProvider clock, HeardRequests heard)
    {
        var (headers, names) = (request.Headers, request.Headers["X-Signature-Headers"]?.Split(',') ?? []);
        // Unsigned, these could be changed or sent again.
        if (!names.Contains("X-Timestamp") || !names.Contains("X-Nonce") || headers["X-AccessToken"] != null && !names.Contains("X-AccessToken"))
            throw Refusal.BadRequest;
        var text = $"POST&{headers["Accept"]}&{string.Concat(names.Select(name => $"{name}:{headers[name]}&"))}{request.Path}&&{Convert.ToBase64String(request.Body)}";
        var digits = Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(text)));
        var signature = Convert.ToBase64String(Encoding.UTF8.GetBytes(digits));
        if (!CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(signature), Encoding.UTF8.GetBytes(headers["X-Signature"] ?? ""))
            || !long.TryParse(headers["X-Timestamp"], out var sent) || Math.Abs(clock.GetUtcNow().ToUnixTimeMilliseconds() - sent) > GoodFor.TotalMilliseconds
            || !heard.IsNew(signature))
            throw Refusal.BadRequest;
        Token = headers["X-AccessToken"];
        try
        {
            fields = JsonNode.Parse(request.Body) as JsonObject ?? throw Refusal.BadRequest;
        }
        catch (JsonException)
        {
            throw Refusal.BadRequest;
        }
    }

    public string? Token { get; }

    public string Device => this["deviceUdid"];

    public string this[string field] => fields[field]?.ToString() ?? "";
}
