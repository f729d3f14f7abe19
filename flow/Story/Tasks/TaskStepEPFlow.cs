using MemoryPack;

namespace Weftwright.Logic;

/// <summary>The steps of one quest.</summary>
public partial class TaskStepEPFlow
{
    [MemoryPackIgnore] public int taskId { get; set; }

    /// <summary>Steps whose results are known are passed through without being done.</summary>
    [MemoryPackIgnore] public bool isSkiping { get; set; }
}
