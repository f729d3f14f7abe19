/*
 * Gives the bar's name from the string pool, or barName when that is empty.
 */
using MemoryPack;
using Orvex.Module;

namespace Weftwright.Logic;

public partial class ProgressBarRes
{
    [MemoryPackIgnore] public string? barNameProperty => StringPoolManager.Instance.FlowGet(barNameMLStrID) is { Length: > 0 } text ? text : barName;
}
