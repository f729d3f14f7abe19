namespace Orvex.ZUi;

/// <summary>Lists the templates that belong into this one while the game runs.</summary>
public sealed class ZUIPreviewTmpletGroupComp : VeltBehaviour
{
    public List<ZPreviewUITmpletData> tmpletDatas_ = [];
}
