using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets renderers of some kinds break apart.</summary>
public struct BreakMatShowData
{
    public Color color;
    public uint type;
    public float time, offset;
}
