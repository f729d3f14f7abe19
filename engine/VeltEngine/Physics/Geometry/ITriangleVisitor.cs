namespace VeltEngine.Physics;

/// <summary>Takes the triangles that a search through a mesh comes near to.</summary>
interface ITriangleVisitor
{
    /// <summary>What lies farther along the way is of no interest any more; below 0 the search ends.</summary>
    float Reach { get; }

    void Visit(int triangle);
}
