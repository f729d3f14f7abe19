using VeltEngine;

namespace Sonvex;

/// <summary>Whoever finds out that something went away calls back with it.</summary>
public sealed class TriggerExit : VeltBehaviour
{
    public Action<Scenode>? Callback;
}
