/*
 * Plays a sound when its object is enabled, at once or after a delay, and may play another when it
 * is disabled. The object is registered with the sound engine for just that time.
 */
using Sonvex;
using VeltEngine;

namespace Orvex.ZAdare;

/// <summary>What one hears of an effect while it shows.</summary>
public sealed class EffectSound : VeltBehaviour
{
    [SerializeField] EventRef? audioEvent = null, endEvent = null;

    /// <summary>In seconds.</summary>
    [SerializeField] float delayTime = 0, fadeOutTime = 0.2f;

    [SerializeField] bool stopOnDisable = false;

    /// <summary>
    /// Seconds still to wait; at zero or below Update does nothing more, so the sound begins once
    /// for each enabling.
    /// </summary>
    float wait;
    bool isPlaying;

    protected override void OnEnable()
    {
        SoundEngine.Register(Scenode);
        wait = delayTime;
        if (wait <= 0)
            Begin();
    }

    protected override void Update()
    {
        // With a delay of 0.05 and frames of 0.02 the third frame begins the sound.
        if (wait > 0 && (wait -= Time.DeltaTime) <= 0)
            Begin();
    }

    protected override void OnDisable()
    {
        // isPlaying is set only after audioEvent was found valid, so the event is there.
        if (isPlaying && stopOnDisable)
            ZAdareMgr.Instance.StopSound(audioEvent!.Name, Scenode, fadeOutTime);
        isPlaying = false;
        // Plays even if the object was disabled before the delay ran out, and must come before
        // Unregister.
        if (endEvent is { IsValid: true })
            ZAdareMgr.Instance.PlayPreparedSound(endEvent.Name, Scenode);
        ZAdareMgr.Instance.RemoveFromReverbList(Scenode);
        SoundEngine.Unregister(Scenode);
    }

    void Begin()
    {
        if (audioEvent is not { IsValid: true })
            return;
        ZAdareMgr.Instance.PlayPreparedSound(audioEvent.Name, Scenode);
        ZAdareMgr.Instance.AddToReverbList(Scenode);
        isPlaying = true;
    }
}
