using Orvex.ZEffect;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>An effect that stands still at one moment: a splash of ice, a frozen flame.</summary>
public sealed class ZParticleConstFrameEffect : VeltBehaviour
{
    public bool PauseOnStart = true;
    /// <summary>Seconds.</summary>
    public float PlayToTime = 2;

    EffectBinder_Runtime? binder_;

    public void PauseAll() => binder_?.SetPaused(true, PlayToTime);
    public void ResumeAll() => binder_?.SetPaused(false, PlayToTime);

    protected override void Awake() => binder_ = GetComponent<EffectBinder_Runtime>();

    protected override void OnEnable()
    {
        if (PauseOnStart)
            PauseAll();
    }
}
