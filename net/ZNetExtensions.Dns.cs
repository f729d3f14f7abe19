using System.Net;
using System.Net.Sockets;

namespace Quilmet.ZNet;

public static partial class ZNetExtensions
{
    public const int RESOLVE_DNS_TIMEOUT = 3000;

    /// <summary>The address to connect to. Numeric ones are not looked up.</summary>
    public static async Task<string> ResolveDnsAsync(string host)
    {
        if (IPAddress.TryParse(host, out var numeric))
            return numeric.ToString();
        var lookup = Dns.GetHostAddressesAsync(host);
        if (await Task.WhenAny(lookup, Task.Delay(RESOLVE_DNS_TIMEOUT)) != lookup)
            throw new TimeoutException("resolve dns timeout");
        return ChooseAddress(await lookup)?.ToString() ?? throw new IOException("host not found");
    }

    /// <summary>The first IPv4 address, else the last IPv6 one.</summary>
    public static IPAddress? ChooseAddress(IEnumerable<IPAddress> addresses)
    {
        IPAddress? choice = null;
        foreach (var address in addresses)
        {
            if (address.AddressFamily == AddressFamily.InterNetwork)
                return address;
            if (address.AddressFamily == AddressFamily.InterNetworkV6)
                choice = address;
        }
        return choice;
    }
}
