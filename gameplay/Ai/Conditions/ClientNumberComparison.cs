/*
 * Picks a comparison by a number set in the tree and answers with its result; the number is read
 * anew each tick.
 */
using System.Numerics;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Compares two numbers: 0 equal, 1 less, 2 greater, 3 at most, 4 at least, 5 different.</summary>
public abstract class ClientNumberComparison<T> : ClientBaseConditional where T : struct, INumber<T>
{
    public SharedVariable<T> value1 = new();
    public SharedVariable<int> comparison = new();
    public SharedVariable<T> value2 = new();

    public override TreeStatus OnUpdate()
    {
        var (a, b) = (value1.Value, value2.Value);
        // A number that matches no signal answers false and does not throw.
        return Answer((ECompareSignal)comparison.Value switch
        {
            ECompareSignal.Equal => AreEqual(a, b),
            ECompareSignal.Lessthan => a < b,
            ECompareSignal.Greaterthan => a > b,
            ECompareSignal.LessthanAndEqual => a <= b,
            ECompareSignal.GreaterthanAndEqual => a >= b,
            ECompareSignal.NotEqual => !AreEqual(a, b),
            _ => false,
        });
    }

    /// <summary>
    /// Equal and NotEqual both come through here, so an override keeps them opposites; the ordered
    /// cases use the plain operators.
    /// </summary>
    protected virtual bool AreEqual(T a, T b) => a == b;
}
