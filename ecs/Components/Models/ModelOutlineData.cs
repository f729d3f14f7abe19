using VeltEngine;

namespace Orvex.ZGame;

/// <summary>One request for an outline.</summary>
public struct ModelOutlineData
{
    public bool IsMix;
    public float Power;
    public float Power2;
    public float Power3;
    public Color Color;
    public Color Color2;
    public float FresnelMode;
    public float FresnelWidth;

    /// <summary>The weightiest request is shown.</summary>
    public int Weight;

    /// <summary>False for the answer that there is no outline.</summary>
    public bool IsInit;
}
