/*
 * Describes an animation clip on a track and maps the track clip's local time to a time in the
 * animation.
 */
namespace VeltEngine.Timeline;

/// <summary>A clip that a body plays.</summary>
public sealed class AnimationTrackClip : PlayableAsset
{
    public AnimationClip? Clip;

    /// <summary>0 as the clip says, 1 yes, 2 no.</summary>
    public int Loop;

    public Vector3 PositionOffset, RotationOffset;

    public override double Duration => Clip ? Clip!.Length : base.Duration;

    public override ClipCaps Caps => ClipCaps.Looping | ClipCaps.ClipIn | ClipCaps.SpeedMultiplier | ClipCaps.Blending;

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => g.Inner!.Create(null, 0);

    internal float PoseTime(double local)
    {
        // With a length of 2, local time 5 gives 1 when looping and 2 otherwise. Length 0 returns
        // early, as the remainder would be NaN.
        var length = Clip!.Length;
        return length <= 0 ? 0 : Loop == 1 || Loop == 0 && Clip.IsLooping ? (float)(local % length) : (float)Math.Clamp(local, 0, length);
    }
}
