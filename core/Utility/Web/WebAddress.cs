namespace Orvex.Utility;

public static class WebAddress
{
    /// <summary>Nobody on the way can read or change what goes there and comes back. This machine may be asked openly.</summary>
    public static bool IsSafe(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback);
}
