using DAraz;
using Quilmet.ZNet;
using VeltEngine;

namespace Quilmet.ZRpc;

/// <summary>Remembers the last good address of each host, for the times when its name cannot be looked up.</summary>
public static class DnsCacheHelper
{
    static readonly Dictionary<string, string> dnsCache_ = [];

    public static async VeltTask<string?> TryResolveDnsAsync(string host)
    {
        try
        {
            return await ZNetExtensions.ResolveDnsAsync(host);
        }
        catch (Exception e)
        {
            ZDebug.LogError($"[DnsCacheHelper] resolve dns exception:{e}");
            return null;
        }
    }

    public static async VeltTask<string?> TryResolveAndCacheDnsAsync(string? host)
    {
        if (string.IsNullOrEmpty(host))
        {
            ZDebug.LogError("[DnsCacheHelper] host is null or empty");
            return null;
        }
        var ip = await TryResolveDnsAsync(host);
        if (!string.IsNullOrEmpty(ip))
            UpdateCacheData(host, ip);
        else if (dnsCache_.TryGetValue(host, out ip))
            ZDebug.LogError($"[ZRpcCtrl] resolve {host} failed, use cache ip:{ip}");
        else
            ZDebug.LogError($"[ZRpcCtrl] resolve {host} failed");
        return ip;
    }

    public static void UpdateCacheData(string? host, string? ip)
    {
        if (!string.IsNullOrEmpty(host) && !string.IsNullOrEmpty(ip))
            dnsCache_[host] = ip;
    }

    public static void ClearCacheData() => dnsCache_.Clear();
}
