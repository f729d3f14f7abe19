/*
 * Does int arithmetic for ZMixItem; sums and products wrap on overflow unless compiled as checked.
 */
namespace Orvex.ZGame;

public sealed class IntCal : ICal<int>
{
    public int Add(int a, int b) => a + b;

    public int Max(int a, int b) => Math.Max(a, b);

    public int Min(int a, int b) => Math.Min(a, b);

    public int Multiply(int a, int b) => a * b;
}
