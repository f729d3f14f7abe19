using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Marks on a cutscene of results where screens put people and things: each mark has a place for each of several.</summary>
public sealed class SettlementCutNode : VeltBehaviour
{
    public List<Transform?> modelNodeList_ = [];

    public Vector3 GetNodePosition(int index, int childIndex) => Find(index, childIndex)?.Position ?? default;

    /// <summary>Degrees.</summary>
    public Vector3 GetNodeEulerAngle(int index, int childIndex) => Find(index, childIndex)?.EulerAngles ?? default;

    Transform? Find(int index, int childIndex) =>
        index >= 0 && index < modelNodeList_.Count && modelNodeList_[index] is { } mark && mark && childIndex >= 0 && childIndex < mark.ChildCount ? mark.GetChild(childIndex) : null;
}
