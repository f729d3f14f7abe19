/*
 * Casts an effect when a clip begins and destroys it when the clip ends. Subclasses choose the
 * template, the caster and the speed, place the effect in OnInitEffect, and call Lead to bring it
 * to the clip's current progress.
 */
using VeltEngine;

namespace Magic;

/// <summary>Shows an effect in a preview while its clip lasts.</summary>
[Serializable]
public abstract class CasterBehaviour<T> : LastingBehaviour<T> where T : class, new()
{
    MagicEffectBase? caster;

    public Scenode? FXObject => caster?.FXObject;

    /// <summary>Null for nothing.</summary>
    private protected abstract Scenode? Template { get; }

    private protected virtual float Speed => 1;

    private protected virtual MagicEffectBase MakeCaster() => new();

    private protected virtual void OnInitEffect(Scenode effect) { }

    private protected sealed override void Begin()
    {
        caster = MakeCaster();
        if (caster.Cast(Template) is not { } effect)
            return;
        OnInitEffect(effect);
        Lead();
    }

    private protected override void End()
    {
        // May run twice for one cast, as after DestroyBulletImmediate; the second time finds no
        // caster.
        caster?.DestroyEffect();
        caster = null;
    }

    /// <summary>To the moment of the clip.</summary>
    private protected void Lead() => caster?.UpdateAnimationAndFX(progress, (float)MaxTime, Speed);
}
