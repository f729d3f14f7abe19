using VeltEngine;

namespace Orvex.ZUi;

/// <summary>Where effects have their places in a scene of the stage.</summary>
public sealed class ZUnrealEffectTransInfo : VeltBehaviour
{
    public Places effectInfoDict_ = [];

    public sealed class Places : StoredDictionary<string, effectInfo, Place>;
    public sealed class Place : ValueStorage<effectInfo>;
}
