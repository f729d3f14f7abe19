namespace VeltEngine;

/// <summary>The bones of one human body.</summary>
sealed class HumanBody
{
    readonly Transform?[] bones = new Transform?[Enum.GetValues<HumanBone>().Length];
    readonly Quaternion[] ahead;

    public HumanBody(HumanMap map, Skeleton skeleton)
    {
        foreach (var (bone, name) in map.Bones)
            bones[(int)bone] = skeleton.Find(name);
        ahead = Array.ConvertAll(bones, bone => bone is null ? Quaternion.Identity : Quaternion.Inverse(skeleton.RestPlaceOf(bone).Rotation));
        LeftFootHeight = HeightOf(HumanBone.LeftFoot);
        RightFootHeight = HeightOf(HumanBone.RightFoot);

        float HeightOf(HumanBone foot) => this[foot] is { } ankle ? skeleton.RestPlaceOf(ankle).Position.Y : 0;
    }

    public Transform? this[HumanBone bone] => bones[(int)bone] is { } found && found ? found : null;

    /// <summary>Of the ankles above the soles.</summary>
    public float LeftFootHeight { get; }
    public float RightFootHeight { get; }

    /// <summary>The turn of a bone in the world, counted from how it stands when the body looks ahead.</summary>
    public Quaternion FacingOf(HumanBone bone) => this[bone]!.Rotation * ahead[(int)bone];
}
