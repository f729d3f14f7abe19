using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Compares two numbers: 0 equal, 1 less, 2 greater, 3 at most, 4 at least, 5 different.</summary>
public sealed class ClientIntComparison : ClientBaseConditional
{
    public SharedVariable<int> value1 = new();
    public SharedVariable<int> comparison = new();
    public SharedVariable<int> value2 = new();

    public override TreeStatus OnUpdate()
    {
        var (a, b) = (value1.Value, value2.Value);
        return Answer((ECompareSignal)comparison.Value switch
        {
            ECompareSignal.Equal => a == b,
            ECompareSignal.Lessthan => a < b,
            ECompareSignal.Greaterthan => a > b,
            ECompareSignal.LessthanAndEqual => a <= b,
            ECompareSignal.GreaterthanAndEqual => a >= b,
            ECompareSignal.NotEqual => a != b,
            _ => false,
        });
    }
}
