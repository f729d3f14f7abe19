using VeltEngine;

namespace Orvex.Utility;

/// <summary>How a change of a scene object reaches its colliders. Physics sets both; without physics nothing has to follow.</summary>
public static class ColliderLink
{
    /// <summary>Takes the transform, whose descendants change with it, and what is new about it.</summary>
    public static Action<Transform, TransformParts>? TransformChanged { get; set; }

    /// <summary>Moves the colliders of one object to another layer.</summary>
    public static Action<Transform, int>? LayerChanged { get; set; }
}
