namespace Orvex.ZGame;

/// <summary>Names a collider of the physics scene.</summary>
public struct NodeColliderHandle
{
    public int Index;
    public int Version;

    public readonly bool IsValid => Index >= 0 && Version > 0;
}
