using VeltEngine;

namespace Orvex.ZUi;

/// <summary>Belongs to the point that the stage's camera looks at: how far beside it that is for some models.</summary>
public sealed class ZUnrealModelLookatOffset : VeltBehaviour
{
    public Offsets modelLookatOffset = [];

    public sealed class Offsets : StoredDictionary<int, Vector3, Offset>;
    public sealed class Offset : ValueStorage<Vector3>;
}
