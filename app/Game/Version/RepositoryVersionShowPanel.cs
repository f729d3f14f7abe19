/*
 * Collects the rows under one parent and fills them from two delegates that other code must set.
 * RefreshUI stores the client's infos at once, then starts the request to the server, and the rows
 * are redrawn only when that answer is stored too. SetIsHideSameItem judges by the same stored
 * infos, so its result depends on what has arrived when it is called.
 */
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.Version;

/// <summary>Compares what the client and the server were built from, one row for each repository.</summary>
public sealed class RepositoryVersionShowPanel : VeltBehaviour
{
    [SerializeField] Transform itemParentTrans_ = null!;

    RepositoryVersionShowItem[] versionItems_ = [];

    public static Func<ZDictionary<ERepositoryName, RepositoryInfo>>? OnGetAllClientVersion { get; set; }
    public static Func<VeltTask<ZDictionary<ERepositoryName, RepositoryInfo>>>? OnGetAllServerVersion { get; set; }

    protected override void Awake()
    {
        versionItems_ = new RepositoryVersionShowItem[itemParentTrans_.ChildCount];
        for (var i = 0; i < versionItems_.Length; i++)
            versionItems_[i] = itemParentTrans_.GetChild(i).GetComponent<RepositoryVersionShowItem>()!;
    }

    /// <summary>Rows change when the server has answered.</summary>
    public void RefreshUI()
    {
        var versions = OnGetAllClientVersion!();
        foreach (var item in versionItems_)
            if (versions.TryGetValue(item.RepositoryName, out var info))
                item.ClientInfo = info;
        // The dictionary is given back only after the infos are taken out; the rows hold the
        // infos, not the dictionary.
        versions.Recycle();
        refreshServer().Forget();
    }

    public void SetIsHideSameItem(bool isHideSame)
    {
        // With hiding on, a row stays only if its commit or its md5 differs. A side that is still
        // unknown counts as the same, so such a row is hidden too.
        foreach (var item in versionItems_)
            item.Scenode.SetActive(!isHideSame || !item.IsSameCommit || !item.IsSameMd5);
    }

    async VeltTask refreshServer()
    {
        if (OnGetAllServerVersion == null)
            return;
        var versions = await OnGetAllServerVersion();
        foreach (var item in versionItems_)
            if (versions.TryGetValue(item.RepositoryName, out var info))
                item.ServerInfo = info;
        versions.Recycle();
        for (var i = 0; i < versionItems_.Length; i++)
            versionItems_[i].RefershUI(i);
    }
}
