/*
 * Describes a version on offer by its sizes, its kind and whether it is forced; as a struct it is
 * copied when passed by value.
 */
using Orvex;

namespace Nimbra.Porpex;

public struct NewVersionInfo
{
    public string? versionStr;
    public ulong needDownloadSize, totalDownloadSize, fullApkSize;
    public bool isForce, isApkDiffUpdating;
    public UpdateType updateType;

    /// <summary>What the publisher wrote beside the version.</summary>
    public string? userDefineStr;

    public bool isCurrentNewest, isAuditVersion, isGrayVersion, isNormalVersion, canGrayUpdate, canPreUpdate;
    public string? fileInfoStr;
}
