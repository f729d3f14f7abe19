using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Takes a bone to where something else is.</summary>
public struct OverrideTransformIKComponent : IComponent
{
    public int bone;

    /// <summary>Has a place in the world.</summary>
    public Entity target;
    public float positionWeight, rotationWeight;
}
