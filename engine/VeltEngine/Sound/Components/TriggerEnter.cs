using VeltEngine;

namespace Sonvex;

/// <summary>Whoever finds out that something came in calls back with it.</summary>
public sealed class TriggerEnter : VeltBehaviour
{
    public Action<Scenode>? Callback;
}
