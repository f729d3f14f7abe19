namespace VeltEngine;

/// <summary>How far a clip moves the root bone in a time, seen from where that began.</summary>
readonly record struct RootMotion(Vector3 Way, Quaternion Turn)
{
    /// <summary>Whole rounds add up.</summary>
    /// <param name="position">null for a bone that the clip does not move</param>
    /// <param name="to">may lie beyond the end</param>
    public static RootMotion Of(AnimationClip clip, ClipTrack? position, ClipTrack? rotation, float from, float to)
    {
        var motion = new RootMotion(Vector3.Zero, Quaternion.Identity);
        if (!clip.IsLooping || clip.Length <= 0)
            return motion.Then(Between(clip.Wrap(from), clip.Wrap(to)));
        (from, to) = (clip.Wrap(from), clip.Wrap(from) + (to - from));
        for (; to > clip.Length; from = 0, to -= clip.Length)
            motion = motion.Then(Between(from, clip.Length));
        for (; to < 0; from = clip.Length, to += clip.Length)
            motion = motion.Then(Between(from, 0));
        return motion.Then(Between(from, to));

        RootMotion Between(float begin, float end)
        {
            var back = Quaternion.Inverse(TurnAt(begin));
            return new(back * (PlaceAt(end) - PlaceAt(begin)), back * TurnAt(end));
        }

        Vector3 PlaceAt(float time) => position == null ? Vector3.Zero : (Vector3)position.Evaluate(time);
        Quaternion TurnAt(float time) => rotation == null ? Quaternion.Identity : Skeleton.UnpackRotation(Skeleton.Normalize(Skeleton.Pack(rotation.Evaluate(time))));
    }

    RootMotion Then(RootMotion next) => new(Way + Turn * next.Way, Turn * next.Turn);
}
