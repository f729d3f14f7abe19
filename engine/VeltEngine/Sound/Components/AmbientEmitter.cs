using VeltEngine;

namespace Sonvex;

/// <summary>Sounds at its place while it is enabled. Triggers on the same object start and stop it instead.</summary>
public sealed class AmbientEmitter : VeltBehaviour
{
    public EventRef? Event;

    uint playing;

    protected override void OnEnable()
    {
        if (GetComponent<TriggerExit>() is { } exit)
            exit.Callback += Stop;
        if (GetComponent<TriggerEnter>() is { } enter)
            enter.Callback += Play;
        else
            Play(null);
    }

    protected override void OnDisable()
    {
        if (GetComponent<TriggerExit>() is { } exit)
            exit.Callback -= Stop;
        if (GetComponent<TriggerEnter>() is { } enter)
            enter.Callback -= Play;
        Stop(null);
    }

    void Play(Scenode? visitor)
    {
        if (playing == 0 && Event is { IsValid: true })
            playing = SoundEngine.Post(Event.Name, Scenode, (uint)CallbackType.EndOfEvent, OnEnd);
    }

    void Stop(Scenode? visitor)
    {
        SoundEngine.StopPlaying(playing, fadeMs: 500);
        playing = 0;
    }

    /// <summary>One that fades out may end after the next has begun.</summary>
    void OnEnd(object? cookie, CallbackType type, CallbackInfo info)
    {
        if (info.PlayingId == playing)
            playing = 0;
    }
}
