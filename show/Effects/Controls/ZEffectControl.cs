/*
 * Runs the clock for controls that change a renderer. Awake finds the renderer, OnEnable starts
 * the time anew and draws the lifetime, and Update works out the progress before it calls ZUpdate.
 * The engine's methods are sealed, so subclasses use the Z hooks and cannot skip this order.
 */
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Changes one renderer in the course of a time, once or again and again.</summary>
public abstract class ZEffectControl : VeltBehaviour
{
    [SerializeField] protected Renderer? render_;
    [SerializeField] bool m_IsLoop = false, m_IsRandom = false;
    /// <summary>Seconds; between both where chance decides. Loops take the first.</summary>
    [SerializeField] Vector2 m_LifeTime = new(1, 1);
    protected float time, time01, progress;
    float lifeTime_;

    protected virtual void ZAwake() { }
    protected virtual void ZOnEnable() { }
    protected virtual void ZOnDisable() { }
    protected virtual void ZOnDestroy() { }
    protected virtual void ZUpdate() { }

    /// <summary>
    /// Loops get -1, which makes time01 negative, so the check for the end in Update never stops
    /// them.
    /// </summary>
    protected static float GetLifetime(Vector2 minmax, bool loop, bool random) => loop ? -1 : random ? EngineRandom.Range(minmax.X, minmax.Y) : minmax.X;
    /// <summary>
    /// A loop of 2 seconds is at 0.5 after 5 seconds, as 2.5 wraps to 0.5.
    /// </summary>
    protected static float GetProgress(bool loop, float tim, float tim01, float dura) => loop ? Mathf.Repeat(tim / dura, 1) : tim01;

    protected sealed override void Awake()
    {
        if (!render_)
            render_ = GetComponent<Renderer>();
        ZAwake();
    }

    protected sealed override void OnEnable()
    {
        (time, time01, lifeTime_) = (0, 0, GetLifetime(m_LifeTime, m_IsLoop, m_IsRandom));
        ZOnEnable();
    }

    protected sealed override void Update()
    {
        // The step that first passes 1 still reaches ZUpdate, so a single run gets to its end,
        // with a progress slightly above 1.
        if (Scenode.Layer == ZLayerUtils.LAYER_INVISIBLE || time01 > 1)
            return;
        time += Time.DeltaTime;
        time01 = time / lifeTime_;
        progress = GetProgress(m_IsLoop, time, time01, m_LifeTime.X);
        ZUpdate();
    }

    protected sealed override void OnDisable() => ZOnDisable();
    protected sealed override void OnDestroy() => ZOnDestroy();
}
