using MemoryPack;
using Orvex.Module;

namespace Weftwright.Logic;

public partial class EPFlowEvaluatorTargetRes
{
    /// <summary>What the player reads, or null.</summary>
    [MemoryPackIgnore]
    public string? targetInfoProperty => StringPoolManager.Instance.FlowGet(targetInfoMLStrID) is { Length: > 0 } text ? text : string.IsNullOrEmpty(targetInfo) ? null : targetInfo;
}
