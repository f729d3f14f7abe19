using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>The way of a number to a new target: begin and distance of a curve that passes through the present value.</summary>
public struct FloatTransition
{
    // Planned near the end of a curve, both are huge and only their sum is small.
    double init, diff;

    public readonly float At(float curveValue) => (float)(init + curveValue * diff);

    /// <param name="curveValue">Where the template's curve is now. At its end there is no way left, and the value stays.</param>
    public void Plan(float target, float value, float duration, float curveValue)
    {
        if (ZMathExtension.FloatEquals(duration, 0))
            Stay(target);
        else if (ZMathExtension.FloatEquals(curveValue, 1))
            Stay(value);
        else
        {
            init = target - ((double)target - value) / (1 - (double)curveValue);
            diff = target - init;
        }
    }

    public void Stay(float value) => (init, diff) = (value, 0);
}
