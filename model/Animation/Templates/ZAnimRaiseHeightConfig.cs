using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>In which clips and states bodies that stand higher on their shoes come down again.</summary>
public sealed class ZAnimRaiseHeightConfig : DataAsset
{
    public List<string> NotNeedRaiseDict = [];
    public List<EAnimBase> AnimBaseMask = [];
}
