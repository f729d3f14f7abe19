using Orvex;

namespace Nimbra.Porpex;

/// <summary>What the update manager is asked for.</summary>
public sealed class UpdateInitInfo
{
    public UpdateInitType updateInitType = UpdateInitType.UpdateInitType_Normal;
    public string? gameUpdateUrl, versionUrl;
    public uint updateChannelId;
    public string userId = "", worldId = "";

    /// <summary>The user takes part in trials of new versions.</summary>
    public bool grayUpdate;

    public bool isCheckFileMd5, getChannelConfig, getRegionid;

    // Where the first resources lie: in the package, or in one of its expansion files.
    public bool bFirst_source_in_apk = true, bObb_type = true;

    public string? mNeedExtractList = "";
    public bool mCreateDiffFilelist, mEnableIOSBgDownload, mEnableApkDiffUpdate = true;
    public string sdCardPath = "";
    public bool enableCDNGetVersion;
    public string? cdnVersionUrl = "https://example.com/version";
    public VersionUpdateMode versionGetMode = VersionUpdateMode.UpdateVersionConnectNormal;
    public MergeFilelistType mergeFilelistType = MergeFilelistType.NormalNotMergeRes;
    public FastSourceUpdateInfo fastSourceUpdateInfo = new();
    public bool enableSNI, bNoticeExtract, isSkipVersionServer, enableRemoveInvalidFilelist;
    public Dictionary<string, nint> funDic = [];
    public Dictionary<string, uint> downloadConfigDic = [];
    public PorpexImpType porpexType = PorpexImpType.NormalPorpex;
    public uint maxDLTask = 6, maxDLPerTask = 3, minDLGapSize = 0x40000, maxConcurrentStreams = 1;
    public int connectorType = 1;
    public uint dnsModeType = 1;
    public PorpexDownloadEngineType porpexDownloadEngineType = PorpexDownloadEngineType.NormalCurl;
    public ClientAuthInfo clientAuthInfo = new();
    public PorpexSplitUpdateMode porpexSplitUpdateMode = PorpexSplitUpdateMode.kNotSplitUpdate;

    /// <summary>The dictionaries stay shared.</summary>
    public UpdateInitInfo Copy()
    {
        var copy = (UpdateInitInfo)MemberwiseClone();
        (copy.fastSourceUpdateInfo, copy.clientAuthInfo) = (fastSourceUpdateInfo.Copy(), clientAuthInfo.Copy());
        return copy;
    }
}
