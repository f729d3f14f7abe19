using VeltEngine;

namespace Sonvex;

/// <summary>A scene object as the sound engine knows it. It stays where it was when the scene object is gone.</summary>
sealed class SoundObject(Scenode? node)
{
    public readonly Dictionary<string, string> Switches = new(StringComparer.OrdinalIgnoreCase);
    public AuxSend[] Sends = [];
    public Vector3 Position;

    public Scenode? Node => node;

    public void Follow()
    {
        if (node)
            Position = node!.Transform.Position;
    }
}
