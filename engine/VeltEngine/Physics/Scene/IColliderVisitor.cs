namespace VeltEngine.Physics;

/// <summary>Takes the colliders that a search through a scene comes near to.</summary>
interface IColliderVisitor
{
    /// <summary>What lies farther along the way is of no interest any more; below 0 the search ends.</summary>
    float Reach { get; }

    void Visit(SceneCollider collider);
}
