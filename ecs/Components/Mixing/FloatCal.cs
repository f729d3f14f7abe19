/*
 * Does float arithmetic for ZMixItem; a NaN operand makes Max and Min return NaN.
 */
namespace Orvex.ZGame;

public sealed class FloatCal : ICal<float>
{
    public float Add(float a, float b) => a + b;

    public float Max(float a, float b) => Math.Max(a, b);

    public float Min(float a, float b) => Math.Min(a, b);

    public float Multiply(float a, float b) => a * b;
}
