/*
 * Compares the two texts character by character, so case matters, and two nulls count as the same.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether two texts are the same.</summary>
public sealed class ClientStringComparison : ClientBaseConditional
{
    public SharedVariable<string> value1 = new();
    public SharedVariable<string> value2 = new();

    public override TreeStatus OnUpdate() => Answer(value1.Value == value2.Value);
}
