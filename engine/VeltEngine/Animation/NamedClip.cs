namespace VeltEngine;

/// <summary>A state that an animator plays by its name.</summary>
[Serializable]
public sealed class NamedClip
{
    public string Name = "";
    public AnimationClip? Clip;
    public float Speed = 1;
}
