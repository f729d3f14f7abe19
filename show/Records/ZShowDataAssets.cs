using VeltEngine;

namespace Orvex.ZGame;

/// <summary>One show as people edit it.</summary>
public sealed partial class ZShowDataAssets : DataAsset
{
    public const int SHOW_DATA_VERSION = 1, SHOW_DATA_VERSION_NEW = 2;

    public int version = SHOW_DATA_VERSION;
    public ZShowDataSource source = new();
}
