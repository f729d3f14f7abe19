using VeltEngine;

namespace Magic;

/// <summary>What counts when no clip says otherwise.</summary>
public static class TimeLineMagicManager
{
    public const float DefaultPower = 1, DefaultIntensity = 0;

    public static readonly Color DefaultColor = new(0, 0, 0, 1);
}
