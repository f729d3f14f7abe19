namespace Orvex.ZGame;

public struct ZSimpleColliderComponent
{
    /// <summary>One collider, or a pooled list of them.</summary>
    public object? ColliderCollection;
}
