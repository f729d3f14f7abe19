namespace VeltEngine;

/// <summary>Clips under names, for callers that play them by name.</summary>
public class AnimatorController : DataAsset
{
    public List<AnimatorLayer> Layers = [];

    internal virtual AnimationClip? ClipOf(NamedClip state) => state.Clip;
}
