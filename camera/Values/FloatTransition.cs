using DAraz;
using VeltEngine;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>The way of a number to a new target: begin and distance of a curve that passes through the present value.</summary>
public struct FloatTransition
{
    public float Init, Diff;

    public readonly float At(float curveValue) => Init + curveValue * Diff;

    /// <param name="curveValue">Where the template's curve is now.</param>
    public void Plan(float target, float value, float duration, float curveValue)
    {
        if (ZMathExtension.FloatEquals(duration, 0))
            (Init, Diff) = (target, 0);
        else if (ZMathExtension.FloatEquals(curveValue, 1))
            (Init, Diff) = (value, 0);
        else
        {
            Init = target - ZMathExtension.Divide(target - value, 1 - curveValue);
            Diff = target - Init;
        }
    }
}
