/*
 * Holds the settings by which ZEffectScale adapts renderers and particle systems to a new scale.
 */
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>
/// Plain numbers and not flags: Z is 3, so these must not be combined or tested like a ModelAxial.
/// </summary>
public enum SingleAxial { X = 1, Y = 2, Z = 3 }

/// <summary>A part of an effect that minds along which axes it grows.</summary>
[Serializable]
public abstract class ScaleNode<T> where T : VeltObject
{
    public T? target;
    public ModelAxial axial;
}

[Serializable]
public sealed class ScaleRenderer : ScaleNode<Renderer>
{
    public SingleAxial TexcoordU = SingleAxial.X, TexcoordV = SingleAxial.Y;
    public Vector2 originScale = new(1, 1);
}

[Serializable]
public sealed class ScaleParticle : ScaleNode<ParticleSystem>
{
    public SingleAxial lifetimeAxial = SingleAxial.Y;
    public Vector2 startLifetime = new(1, 1);
    public Vector3 originScale = Vector3.One;
}

[Serializable]
public struct ScaleInfo()
{
    /// <summary>
    /// A default ScaleInfo skips the initialisers and has null lists, which ZEffectScale allows
    /// for.
    /// </summary>
    public List<ScaleRenderer> scaleRenderers = [];
    public List<ScaleParticle> scaleParticles = [];
}
