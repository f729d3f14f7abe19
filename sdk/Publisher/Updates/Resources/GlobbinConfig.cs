using Orvex;

namespace Nimbra.Globbin;

/// <summary>What the resource core works with.</summary>
public sealed class GlobbinConfig
{
    /// <summary>Bytes in a second.</summary>
    public uint maxDownloadSpeed = 104857600;

    public uint maxDownTask = 6, maxDownloadsPerTask = 3;
    public string? eifsDir, resDir, globbinServerUrl;
    public uint globbinProductId;
    public string globbinGroupMarkId = "";
    public bool needCheck, needFileRestore, removeOldWhenUpdate = true;
    public string userId = "";
    public long globbinGameId;
    public GlobbinUpdateInitType globbinUpdateType;
    public uint porpexProductId;
    public string porpexAppVersion = "", porpexResVersion = "";
    public bool isAuditVersion, enableIOSBGDownload;
    public Dictionary<string, nint> funDic = [];
    public Dictionary<string, uint> downloadConfigDic = [];
    public GlobbinImpType globbinType;
    public GlobbinVersionType versionType;
    public ShowCurrentFileListType showFileList;
    public bool enableSNI, enableNewFileSystemUpdatePackage;
    public uint maxConcurrentStreams = 1;
    public bool enableExtractTempFile;
    public int connectorType = 1;
    public uint dnsModeType = 1;
    public GlobbinDownloadEngineType globbinDownloadEngineType = GlobbinDownloadEngineType.NormalCurl;
}
