using VeltEngine;

namespace Orvex.Scene;

/// <summary>For tools: the distances at which the levels of a thing end.</summary>
public sealed class ZLODGroup : VeltBehaviour
{
    public float[] LodDistance = [];
}
