namespace VeltEngine;

/// <summary>
/// What was changed about a pose after its clips were written. It is taken back before the next pose, since clips write only
/// what they move.
/// </summary>
sealed class PoseChanges
{
    readonly List<(Transform Bone, Vector3 Position, Quaternion Rotation)> changed = [];

    /// <summary>Called before a bone is changed.</summary>
    public void Keep(Transform bone)
    {
        foreach (var (known, _, _) in changed)
            if (ReferenceEquals(known, bone))
                return;
        changed.Add((bone, bone.LocalPosition, bone.LocalRotation));
    }

    public void TakeBack()
    {
        foreach (var (bone, position, rotation) in changed)
            if (bone)
                bone.SetLocalPositionAndRotation(position, rotation);
        changed.Clear();
    }
}
