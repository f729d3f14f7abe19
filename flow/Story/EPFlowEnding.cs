namespace Orvex.ZGame.EPFlowGraph;

/// <summary>How a flow is to end.</summary>
readonly record struct EPFlowEnding(bool IsSkip, bool IsFail, bool IsStopAll);
