using VeltEngine;

namespace Sonvex;

/// <summary>A scene object as the sound engine knows it. It stays where it was when the scene object is gone.</summary>
sealed class SoundObject(Scenode? node)
{
    public readonly Dictionary<string, string> Switches = new(StringComparer.OrdinalIgnoreCase);
    public readonly Turns Turns = new();
    public AuxSend[] Sends = [];
    public Vector3 Position;

    /// <summary>None once the scene object is no longer known: it may sound anew, as another.</summary>
    public Scenode? Node { get; private set; } = node;

    public void Follow()
    {
        if (Node)
            Position = Node!.Transform.Position;
    }

    public void Release() => Node = null;
}
