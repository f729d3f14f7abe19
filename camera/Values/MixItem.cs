namespace Orvex.ZGame;

/// <summary>What one camera configuration wants a value to be.</summary>
/// <param name="Value">works the value out anew each time; null or empty for a plain value</param>
/// <param name="IsUse">false hides what others with less priority want</param>
public readonly record struct MixItem<T>(int? OriginId, int Priority, List<CalculatorItem>? Value, T PrimitiveValue, bool IsUse)
{
    public int Id => OriginId ?? 0;
}
