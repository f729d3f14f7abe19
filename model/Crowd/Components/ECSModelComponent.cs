using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The entity of a crowd body: it is its own first bone. The other bones are no entities; whoever needs one names its place in the rig.</summary>
public struct ECSModelComponent : IComponent, IEnableable
{
    public uint uid;

    /// <summary>Round what it shows, as the body has it.</summary>
    public Bounds bounds;
}
