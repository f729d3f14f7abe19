/*
 * Adds one clip, which may be null, to the speed and fade of PlayTransition.
 */
namespace VeltEngine.Playback;

[Serializable]
public sealed class ClipTransition : PlayTransition
{
    public AnimationClip? Clip;
}
