using DAraz;
using DAraz.Interface;
using Orvex.ZUi;

namespace Orvex.ZGame;

/// <summary>Tells scripts where on the cutscene of results things have their places.</summary>
public sealed class SettlementCutMgr : ZSingleton<SettlementCutMgr>, ILifecycle
{
    SettlementCutNode? settlementCut_;

    /// <summary>Null also when the cutscene is gone by now.</summary>
    SettlementCutNode? Node => settlementCut_ is { } node && node ? node : null;

    public void Init() { }

    public void UnInit() => settlementCut_ = null;

    /// <summary>From now on places are those of this cutscene.</summary>
    /// <returns>false if it is not on the stage, or has none</returns>
    public bool GetSettlementIsPlayByCutId(int cutId) => (settlementCut_ = ZUiTimelineDisplay.Instance.GetGoByCutsceneId(cutId)?.GetComponent<SettlementCutNode>()) != null;

    public Vector3 GetSettlementMondelNodePosi(SettlementNodeIndex type, int childIndex) => Node?.GetNodePosition((int)type, childIndex) ?? default;

    public Vector3 GetSettlementMondelNodeEulerAngle(SettlementNodeIndex type, int childIndex) => Node?.GetNodeEulerAngle((int)type, childIndex) ?? default;
}
