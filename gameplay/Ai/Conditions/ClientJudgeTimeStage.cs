using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Knows no times of day so far: it never holds.</summary>
public sealed class ClientJudgeTimeStage : ClientBaseConditional
{
    public SharedVariable<List<int>> currentStage = new();
}
