/*
 * Pairs an integer key with a float and prints as 7=2.
 */
namespace Halvor.Table;

public readonly record struct IntNumber(int Key, float Value)
{
    public override string ToString() => $"{Key}={Value}";
}
