namespace VeltEngine;

/// <summary>Stands for effects that a device computes as a whole. Nothing of them is shown.</summary>
public sealed class EffectGraph : Renderer
{
    internal override Mesh? Mesh => null;

    public void Play() { }
    public void Stop() { }
    public static void Prepare(Camera c) { }
    public static void Record(Camera c, CommandList l, CullingResults r) { }
}
