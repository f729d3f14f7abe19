namespace VeltEngine;

/// <summary>Chooses passes of materials by the tag in their shader files.</summary>
public readonly record struct ShaderTag(string Name)
{
    public static readonly ShaderTag Unlit = new("Unlit"), Forward = new("Forward"), ForwardOnly = new("ForwardOnly"), LegacyForward = new("LegacyForward"),
        ShadowCaster = new("ShadowCaster");
}
