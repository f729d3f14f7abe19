/*
 * Holds one spawned effect and poses it for any point of a clip. Cast removes the former effect,
 * spawns the template and collects its animations and binder; UpdateAnimationAndFX then samples
 * them at an absolute time, which is why it can go backwards. DestroyEffect clears all that Cast
 * collected.
 */
using Orvex.ZEffect;
using VeltEngine;

namespace Magic;

/// <summary>An effect of a preview. It shows the moment of its clip, forwards and backwards.</summary>
public class MagicEffectBase
{
    const float LeastStep = 0.0005f;

    readonly List<Animation> animations = [];
    EffectBinder_Runtime? binder;
    float lastUpdateProgress;

    public Scenode? FXObject { get; private set; }

    /// <returns>null without a template</returns>
    public Scenode? Cast(Scenode? template)
    {
        DestroyEffect();
        if (template is null || !template)
            return null;
        (FXObject, lastUpdateProgress) = (VeltObject.Instantiate(template), float.NaN);
        FXObject.GetComponentsInChildren(false, animations);
        binder = FXObject.GetComponent<EffectBinder_Runtime>();
        return FXObject;
    }

    public void DestroyEffect()
    {
        if (FXObject is { } effect && effect)
            VeltObject.DestroyImmediate(effect);
        (FXObject, binder) = (null, null);
        animations.Clear();
    }

    /// <param name="during">seconds of the whole clip</param>
    public void UpdateAnimationAndFX(float progress, float during, float speed = 1)
    {
        if (FXObject is not { } effect || !effect || float.IsNaN(progress) || MathF.Abs(progress - lastUpdateProgress) <= LeastStep)
            return;
        lastUpdateProgress = progress;
        // The end is excluded: at progress 1 the effect is already hidden.
        effect.SetActive(progress is >= 0 and < 1);
        var time = progress * during;
        foreach (var each in animations)
            if (each && each.Clips is [{ } clip, ..] && clip)
                clip.Sample(each.Scenode, time);
        // Speed counts for the binder alone: progress 0.5 of 2 seconds at speed 2 samples
        // animations at 1 and gives the binder 2.
        if (effect.ActiveSelf && binder is not null)
            binder.SetPaused(true, time * speed);
    }
}
