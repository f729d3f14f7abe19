using Sonvex;
using VeltEngine;

namespace Orvex.ZAdare;

// Plays events. All answer with a number for the play, or 0 when nothing sounds.
partial class ZAdareMgr
{
    const float LongestFade = 10_000;

    /// <summary>Sounds without a place in the world.</summary>
    public uint Play(string? path, Scenode? debugObj = null) =>
        IsPaused || string.IsNullOrEmpty(path) ? 0 : SoundEngine.Post(path, listenerHost, (uint)CallbackType.PositionQuery);

    public uint Play3D(string? path, Scenode? bindTarget, uint flag = 0, CallbackManager.EventCallback? callbackInfo = null) =>
        IsPaused || string.IsNullOrEmpty(path) ? 0 : SoundEngine.Post(path, bindTarget ? bindTarget : listenerHost, flag, callbackInfo);

    /// <summary>Begins also while all others pause.</summary>
    public uint PlayLoop(string path) => SoundEngine.Post(path, listenerHost);

    /// <param name="fadeTime">Milliseconds.</param>
    public void StopLoop(uint eventId, int fadeTime)
    {
        if (eventId != 0)
            SoundEngine.StopPlaying(eventId, fadeTime);
    }

    public void SetLoopPause(uint eventId, bool paused)
    {
        if (eventId != 0)
            SoundEngine.SetPaused(eventId, paused);
    }

    /// <param name="fadeOutTime">Seconds.</param>
    public void StopPlayingEvent(uint eventId, float fadeOutTime) => SoundEngine.StopPlaying(eventId, (int)(fadeOutTime * 1000));

    /// <param name="soundSource">None for sounds without a place.</param>
    /// <param name="fadeOutTime">Seconds.</param>
    public void StopSound(string eventName, Scenode? soundSource, float fadeOutTime) =>
        SoundEngine.StopEvent(eventName, soundSource ? soundSource : listenerHost, (int)Math.Clamp(fadeOutTime * 1000, 0, LongestFade));

    /// <param name="count">In: room in <paramref name="playingIds"/>. Out: how many were written.</param>
    public Result GetPlayingIDsFromScenode(Scenode? go, ref uint count, uint[] playingIds) => SoundEngine.GetPlayingIds(go, ref count, playingIds);
}
