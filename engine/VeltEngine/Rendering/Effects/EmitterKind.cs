namespace VeltEngine;

/// <summary>Where particles begin, and which way they go from there. Forward is the object's own.</summary>
public enum EmitterKind
{
    /// <summary>One point; all go forward.</summary>
    Point = 0,
    /// <summary>Anywhere in a ball, away from its middle.</summary>
    Sphere = 1,
    /// <summary>A disc; they go forward and apart by the angle.</summary>
    Cone = 2,
    /// <summary>Anywhere in a box; all go forward.</summary>
    Box = 3,
    /// <summary>A disc across forward, away from its middle.</summary>
    Disc = 4,
}
