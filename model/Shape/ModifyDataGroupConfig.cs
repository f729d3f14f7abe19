using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The sliders that shape bodies.</summary>
public sealed class ModifyDataGroupConfig : DataAsset
{
    public List<ZModifyDataGroup> Groups = [];
}
