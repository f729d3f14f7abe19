/*
 * Collects the branch, commit, date and md5 of each repository behind the client and the server.
 * Texts come from a built-in asset, a resource file or the server's reply; Parse turns them into
 * packages, and createInfoDict turns those into a rented table. The client passes two texts, so
 * its entries can show both the current and the installed state, while the server passes one. Init
 * hands both queries to the panel that shows them.
 */
using System.Text;
using DAraz;
using DAraz.Pool.Collections;
using Newtonsoft.Json;
using VeltEngine;
using ZResource;
using Zproto;
using Quilmet.ZRpc;
using Zservice;

namespace Orvex.Version;

/// <summary>Tells what the client and the server were built from. Whoever gets a table recycles it.</summary>
public static partial class RepositoryVersion
{
    const string PackageInfo = "package_info", CurrentPackageInfo = "package_info.bytes";
    const int RepositoryCount = 8;

    /// <summary>
    /// Assigns the handlers instead of adding them, so a repeated call changes nothing.
    /// </summary>
    public static void Init()
    {
        RepositoryVersionShowPanel.OnGetAllClientVersion = GetAllClientVersion;
        RepositoryVersionShowPanel.OnGetAllServerVersion = GetAllServerVersion;
    }

    /// <summary>The installed package, and what downloaded resources made of it.</summary>
    public static ZDictionary<ERepositoryName, RepositoryInfo> GetAllClientVersion()
    {
        var (installed, current) = ReadTexts();
        return createInfoDict(installed, current);
    }

    /// <summary>Null for what no text tells of.</summary>
    internal static (PackageInfoJson? Installed, PackageInfoJson? Current) ReadPackages()
    {
        // Unlike GetAllClientVersion this keeps the two packages apart, for callers that compare
        // them or need the plain values.
        var (installed, current) = ReadTexts();
        return (Parse(installed), Parse(current));
    }

    static (string Installed, string Current) ReadTexts()
    {
        var current = "";
        // The file is optional, so its existence is asked before it is opened. The reader closes
        // the stream with itself.
        if (ZResLoader.Instance.ExistFile(ENativeFileType.Bytes, CurrentPackageInfo) && ZResLoader.Instance.ReadStream(CurrentPackageInfo) is { } stream)
        {
            using var reader = new StreamReader(stream, Encoding.UTF8);
            current = reader.ReadToEnd();
        }
        return (BuiltIn.Load<LoadedText>(PackageInfo)?.Text ?? "", current);
    }

    /// <summary>Empty while there is no connection.</summary>
    public static async VeltTask<ZDictionary<ERepositoryName, RepositoryInfo>> GetAllServerVersion()
    {
        if (ServiceRegister.GetGrpcCharactorProxy(ZRpcCtrl.Instance, true) is not { } proxy)
            return createInfoDict("", "");
        var reply = await proxy.GetGitVersion(GetGitVersionRequest.Rent(), ZCancelSource.NeverCancelToken);
        // The text is taken out before the reply is recycled, because a recycled object may be
        // handed out again.
        var version = reply?.GitVersion ?? "";
        reply?.Recycle();
        return createInfoDict(version, "");
    }

    /// <summary>
    /// The first text decides which repositories appear, and the second only adds to those. If the
    /// first names client and art and the second client and config, the table has client with both
    /// states, art as it was, and no config. Entries without a branch are passed over in both.
    /// </summary>
    internal static ZDictionary<ERepositoryName, RepositoryInfo> createInfoDict(string json, string bytesjson)
    {
        var dict = ZDictionary<ERepositoryName, RepositoryInfo>.Rent(RepositoryCount);
        foreach (var (name, info) in Parse(json)?.All ?? [])
            if (!string.IsNullOrEmpty(info?.branch))
                dict[name] = info;
        foreach (var (name, info) in Parse(bytesjson)?.All ?? [])
            if (!string.IsNullOrEmpty(info?.branch) && dict.TryGetValue(name, out var known))
                Refresh(known, info);
        return dict;
    }

    /// <summary>
    /// Changes the entry in place, which touches no other table because Parse made the object for
    /// this one. A branch "main" followed by "dev" becomes "dev base-pack:main"; a value missing on
    /// one side leaves its place blank.
    /// </summary>
    static void Refresh(RepositoryInfo known, RepositoryInfo current)
    {
        known.branch = Both(current.branch, known.branch);
        known.commit = Both(current.commit, known.commit);
        known.date = Both(current.date, known.date);
        known.md5 = Both(current.md5, known.md5);

        static string Both(string? now, string? installed) => $"{now} base-pack:{installed}";
    }

    /// <summary>Names of repositories may be written with hyphens. What is no such text tells nothing.</summary>
    static PackageInfoJson? Parse(string json)
    {
        try
        {
            return JsonConvert.DeserializeObject<PackageInfoJson>(json.Replace('-', '_'));
        }
        catch (JsonException e)
        {
            // A broken text is logged and counts as absent, so the other text can still be used.
            ZDebug.LogError(e);
            return null;
        }
    }
}
