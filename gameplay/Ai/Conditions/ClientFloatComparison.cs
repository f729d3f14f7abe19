/*
 * Compares floats, with Equal and NotEqual judged by Mathf.Approximately instead of exactly.
 */
using VeltEngine;

namespace Orvex.ZAi;

public sealed class ClientFloatComparison : ClientNumberComparison<float>
{
    protected override bool AreEqual(float a, float b) => Mathf.Approximately(a, b);
}
