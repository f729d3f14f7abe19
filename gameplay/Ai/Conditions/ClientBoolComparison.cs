/*
 * Answers whether both shared flags hold the same value at this tick; two false ones match too.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether two values are the same.</summary>
public sealed class ClientBoolComparison : ClientBaseConditional
{
    public SharedVariable<bool> value1 = new();
    public SharedVariable<bool> value2 = new();

    public override TreeStatus OnUpdate() => Answer(value1.Value == value2.Value);
}
