namespace VeltEngine.Playback;

/// <summary>Plays one clip.</summary>
public sealed class ClipPlayState : PlayState
{
    public AnimationClip? Clip { get; set; }

    public override float Length => Clip?.Length ?? 0;
    public override bool IsLooping => Clip is { IsLooping: true };
    public override bool IsValid => base.IsValid && Clip;

    internal override void Sample(Pose pose, float weight, bool isAdditive)
    {
        if (Clip is not { } clip || !clip)
            return;
        if (isAdditive)
            pose.AddOver(clip, clip.Wrap(Time), weight);
        else
            pose.Add(clip, clip.Wrap(Time), weight);
    }
}
