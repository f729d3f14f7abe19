namespace Weftwright.Logic;

public partial class EPFlowNodeTaskEvaluatorRes
{
    /// <summary>The node is being asked. It can come to be asked again when nodes refer to each other.</summary>
    internal bool IsAsked;
}
