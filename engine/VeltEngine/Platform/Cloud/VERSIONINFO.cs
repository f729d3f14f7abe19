namespace QMRSMobile;

/// <summary>What the version core has found. The bytes are flags.</summary>
public struct VERSIONINFO
{
    public byte isAppUpdating, isNeedUpdating, isForcedUpdating, isApkDiffUpdating, canGrayUpdate, canPreUpdate;
    public APPVERSION newAppVersion;
    public ulong needDownloadSize, totalDownloadSize, fullApkSize;
    public APPVERSION preAppVersion;
    public byte isAuditVersion, isGrayVersion, isNormalVersion;
    public int productId, updateType;
}
