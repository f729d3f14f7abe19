namespace VeltEngine;

public enum ShapeKind
{
    /// <summary>Edges of 1.</summary>
    Cube,
    /// <summary>1 across.</summary>
    Sphere,
    /// <summary>1 across and 2 high.</summary>
    Cylinder,
}
