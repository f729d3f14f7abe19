using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Fades as authors keep them, by names.</summary>
public sealed class ZAnimConfig : DataAsset
{
    public Dictionary<string, Dictionary<string, float>> ConfigDict = [];
}
