using VeltEngine;

namespace Sonvex;

/// <summary>Where the player hears from. The listener that was enabled last counts.</summary>
public sealed class SoundListener : VeltBehaviour
{
    static readonly List<SoundListener> enabled = [];

    internal static SoundListener? Current => enabled.Count > 0 ? enabled[^1] : null;

    protected override void OnEnable() => enabled.Add(this);
    protected override void OnDisable() => enabled.Remove(this);
}
