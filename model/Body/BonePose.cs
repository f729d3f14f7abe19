using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Remembers how the bones of a body or of a part stand, for as long as a cutscene moves them.</summary>
sealed class BonePose
{
    readonly List<(Transform Bone, Vector3 Position, Vector3 Angles)> bones = [];

    public void Read(ZModelScenodeBase? body)
    {
        bones.Clear();
        if (body is ZModelScenode { ZTransCollect: { } collect })
            foreach (var bone in collect.HumanTransDict.Values)
                bones.Add((bone, bone.LocalPosition, bone.LocalEulerAngles));
    }

    public void Reset()
    {
        foreach (var (bone, position, angles) in bones)
            if (bone)
                (bone.LocalPosition, bone.LocalEulerAngles) = (position, angles);
        bones.Clear();
    }

    public void Clear() => bones.Clear();
}
