namespace Weftwright.Logic;

[Reserved]
public partial class EPFlowEvaluatorTaskTime;
