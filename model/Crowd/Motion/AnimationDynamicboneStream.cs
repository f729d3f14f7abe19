using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A body in the making: how its bones stand to their parents, and where that puts them, seen from the body.</summary>
readonly ref struct AnimationDynamicboneStream(ref RigDefinitionBlob rig, Span<LocalTransform> bones, Span<Matrix4x4> places)
{
    public readonly ref RigDefinitionBlob Rig = ref rig;
    readonly Span<LocalTransform> bones = bones;
    readonly Span<Matrix4x4> places = places;

    public Vector3 this[int bone] => places[bone].GetColumn(3);

    public Quaternion TurnOf(int bone) => places[bone].Rotation;

    /// <param name="point">as the bone has it</param>
    public Vector3 PlaceOf(int bone, Vector3 point) => places[bone].MultiplyPoint3x4(point);

    /// <summary>The bones below go along.</summary>
    public void Turn(int bone, Quaternion by)
    {
        var parent = TurnOf(Rig.bones[bone].parentBoneIndex);
        bones[bone].Rotation = Quaternion.Inverse(parent) * by * parent * bones[bone].Rotation;
        RigPoser.Place(ref Rig, bones, places, bone);
    }

    public void Move(int bone, Vector3 by)
    {
        bones[bone].Position = places[Rig.bones[bone].parentBoneIndex].Inverse.MultiplyPoint3x4(this[bone] + by);
        RigPoser.Place(ref Rig, bones, places, bone);
    }

    /// <param name="place">seen from the body, as <paramref name="turn"/></param>
    public void SetWorldPose(int bone, Vector3 place, Quaternion turn)
    {
        var local = places[Rig.bones[bone].parentBoneIndex].Inverse * Matrix4x4.Trs(place, turn, Vector3.One);
        bones[bone] = new() { Position = local.GetColumn(3), Rotation = local.Rotation, Scale = local.LossyScale };
        RigPoser.Place(ref Rig, bones, places, bone);
    }

    /// <summary>Bends an arm or a leg so that its end comes to a point.</summary>
    public void Reach(int upper, int lower, int end, Vector3 target)
    {
        // A limb is never quite straight, since it would snap there.
        const float longest = 0.999f;
        Vector3 start = this[upper], middle = this[lower], tip = this[end];
        float first = (middle - start).Length, second = (tip - middle).Length, now = (tip - start).Length;
        if (first < 1e-5f || second < 1e-5f || now < 1e-5f)
            return;
        var way = Math.Clamp((target - start).Length, MathF.Abs(first - second) + 1e-4f, MathF.Max((first + second) * longest, now));
        var axis = Vector3.Cross(tip - start, middle - start);
        if (axis.Length < 1e-4f * first * now)
            axis = Vector3.Cross(tip - start, Vector3.Forward);
        var atStart = Opposite(second, first, way) - Vector3.Angle(tip - start, middle - start);
        var atMiddle = Opposite(way, first, second) - Vector3.Angle(start - middle, tip - middle);
        Turn(upper, Quaternion.AngleAxis(atStart, axis));
        Turn(lower, Quaternion.AngleAxis(atMiddle, axis));
        Turn(upper, Quaternion.FromToRotation(this[end] - start, target - start));
    }

    /// <summary>Turns an arm or a leg about the line from its beginning to its end, so that its joint points to something.</summary>
    public void Bend(int upper, int lower, int end, Vector3 to)
    {
        var (start, line) = (this[upper], (this[end] - this[upper]).Normalized);
        Turn(upper, Quaternion.FromToRotation(Across(this[lower] - start, line), Across(to - start, line)));
    }

    static Vector3 Across(Vector3 way, Vector3 line) => way - line * Vector3.Dot(way, line);

    /// <summary>Degrees between two sides of a triangle, across from the third.</summary>
    static float Opposite(float across, float a, float b) => MathF.Acos(Math.Clamp((a * a + b * b - across * across) / (2 * a * b), -1, 1)) * Mathf.Rad2Deg;
}
