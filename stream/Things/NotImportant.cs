using VeltEngine;

namespace Orvex.Utility;

/// <summary>Something that is there for those who build the scene, and not in the game.</summary>
public sealed class NotImportant : VeltBehaviour
{
    protected override void Awake() => Scenode.SetActive(false);
}
