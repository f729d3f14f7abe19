using VeltEngine;

namespace Orvex;

/// <summary>The blocks of one layer of a scene. Both lists have an entry for each.</summary>
[Serializable]
public sealed class SceneBlockArray
{
    /// <summary>What the block contains.</summary>
    public Transform?[] BlockList = [];

    /// <summary>Where it lies: a rectangle around the position, as wide and deep as the scale says.</summary>
    public Transform[] BlockScaleList = [];
}
