using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Bends a chain of bones so that its tip comes to something.</summary>
public struct FABRIKComponent : IComponent
{
    /// <summary>The ends of the chain, by their places in the rig.</summary>
    public int root, tip;

    /// <summary>Has a place in the world.</summary>
    public Entity target;
    public int numIterations;
    public float weight;

    /// <summary>So near is near enough, in square metres.</summary>
    public float threshold;
}
