using VeltEngine;

namespace Orvex.ZGame;

/// <summary>On the root of a body whose own height doesn't fit its name.</summary>
public sealed class HudHeightFitter : VeltBehaviour
{
    public bool IsManual;

    /// <summary>Metres above the ground.</summary>
    public float HudInitialHeight = 2;
}
