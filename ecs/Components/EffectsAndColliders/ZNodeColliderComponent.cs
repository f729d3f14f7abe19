namespace Orvex.ZGame;

/// <summary>The colliders of a model, kept by the collider registry.</summary>
public struct ZNodeColliderComponent
{
    public CollideType Type;

    /// <summary>The only collider. With a second one both move to the collection.</summary>
    public NodeColliderHandle SingleCollider;

    /// <summary>A pooled list of handles, or a pooled dictionary of such lists by body part.</summary>
    public object? ColliderCollection;
}
