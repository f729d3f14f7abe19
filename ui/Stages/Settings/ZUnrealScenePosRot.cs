using VeltEngine;

namespace Orvex.ZUi;

/// <summary>How models can stand in a scene of the stage.</summary>
public sealed class ZUnrealScenePosRot : VeltBehaviour
{
    public Places rotDic_ = [];

    public sealed class Places : StoredDictionary<string, RotPosInfo, Place>;
    public sealed class Place : ValueStorage<RotPosInfo>;
}
