using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Names of parts, and in the same order what belongs to them.</summary>
public sealed class ZModelNameAsset : DataAsset
{
    public List<string> ModelNameList = [];
    public List<ZModelName> ModelNameValue = [];
}
