using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Sinks the hips so that the feet reach the ground, or the seat carries them.</summary>
public struct BodyIKComponent : IComponent, IEnableable
{
    public int bodyBoneIndex;
    public float currentBodyOffset, weight;
    public BodyIKType bodyIKType;
}
