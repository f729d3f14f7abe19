using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

// What clips tell of effects and materials. They name the clip, which does the work once it is told on what.

public interface IEffectClip
{
    Scenode? FXObject { get; }

    void UpdateEffect();
}

public interface IBulletClip
{
    void UpdateProgress();
    void DestroyBulletImmediate();
}

public interface IMaterialClip
{
    /// <param name="worn">what the body wears without the clip</param>
    void OverrideMaterialPropertyBlock(MaterialChangeEffectEx change, Scenode target, Material?[] worn);
}

public abstract class ClipMessage
{
    public Playable playable;

    internal T? Sender<T>() where T : class => playable.Behaviour<PlayableBehaviour>() as T;
}

public sealed class EffectChangeData : ClipMessage
{
    public DissolutionChangeData? dissolution;
}

public sealed class HurtEffect : ClipMessage
{
    public DissolutionChangeData? dissolution;
}

public sealed class HurtEffectStart : ClipMessage;

public sealed class FireBulletEffect : ClipMessage;

public sealed class BulletEffect : ClipMessage;

public sealed class DestroyBulletEffect : ClipMessage;

public sealed class DissolutionChangeData
{
    public Color colour;
    public float power;
    public bool reset;
}

public sealed class LineRendererChange
{
    public LineRendererData? data;
    public double localTime, duration;
}

public sealed class FootLightChange
{
    public bool IsOpen, IsBreath;
    public float Power, Height;
}
