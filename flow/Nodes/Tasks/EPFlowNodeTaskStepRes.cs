/*
 * Gives the texts of a step: the pooled string of the id, or the plain field when that is null or
 * empty.
 */
using MemoryPack;
using Orvex.Module;

namespace Weftwright.Logic;

public partial class EPFlowNodeTaskStepRes
{
    [MemoryPackIgnore] public string? mainTitleProperty => StringPoolManager.Instance.FlowGet(mainTitleMLStrID) is { Length: > 0 } text ? text : mainTitle;

    [MemoryPackIgnore] public string? stepTipsProperty => StringPoolManager.Instance.FlowGet(stepTipsMLStrID) is { Length: > 0 } text ? text : stepTips;
}
