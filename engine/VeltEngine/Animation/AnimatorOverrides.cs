namespace VeltEngine;

/// <summary>The states of another controller, some of them with clips of its own.</summary>
public sealed class AnimatorOverrides : AnimatorController
{
    readonly Dictionary<string, AnimationClip> clips = [];

    public AnimatorOverrides(AnimatorController source) => (Source, Layers) = (source, source.Layers);

    public AnimatorController Source { get; }

    /// <summary>What is played in the place of a clip of that name. Null gives it back.</summary>
    public AnimationClip? this[string slotClipName]
    {
        get => clips.GetValueOrDefault(slotClipName);
        set
        {
            if (value is { } clip && clip)
                clips[slotClipName] = clip;
            else
                clips.Remove(slotClipName);
        }
    }

    internal override AnimationClip? ClipOf(NamedClip state) =>
        Source.ClipOf(state) is { } clip ? clips.GetValueOrDefault(clip.Name, clip) : null;
}
