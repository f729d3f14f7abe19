/*
 * Posts pieces on the listener and keeps their ids in music_, so that StopBGM can fade out the
 * remembered ones together. bgmEventId_ is the last piece from PlayBGM or RePlayBGM, while
 * bgmEventPath_ is the cached one that RePlayBGM starts again. Starting a piece stops no earlier
 * one.
 */
using Sonvex;

namespace Orvex.ZAdare;

// Background music. It goes on while other sounds pause.
partial class ZAdareMgr
{
    const int MusicFade = 2000;

    readonly List<uint> music_ = [];
    uint bgmEventId_;
    string bgmEventPath_ = "";

    /// <param name="isNeedCache">Remembers the piece, so that asking for it again changes nothing.</param>
    public void PlayBGM(string? path, bool isNeedCache)
    {
        if (string.IsNullOrEmpty(path) || path == bgmEventPath_)
            return;
        StartMusic(path);
        // A piece that failed to start, with id 0, is not cached, so the next request tries it
        // again.
        if (isNeedCache && bgmEventId_ != 0)
            bgmEventPath_ = path;
    }

    public void RePlayBGM()
    {
        if (bgmEventPath_.Length > 0)
            StartMusic(bgmEventPath_);
    }

    /// <param name="seekTo">Milliseconds from its start.</param>
    /// <param name="callbackAction">Called at its end.</param>
    public void PlayBGMSeek(string eventName, int seekTo, Action? callbackAction)
    {
        Remember(SoundEngine.Post(eventName, listenerHost, (uint)CallbackType.EndOfEvent, CallbackSimple, callbackAction));
        SoundEngine.Seek(eventName, listenerHost, seekTo);
    }

    /// <summary>
    /// Reaches only the piece in bgmEventId_; one from PlayBGMSeek is not held there.
    /// </summary>
    public void SetPauseBGM(bool paused) => SetLoopPause(bgmEventId_, paused);

    public void StopBGM()
    {
        foreach (var id in music_)
            SoundEngine.StopPlaying(id, MusicFade);
        ForgetMusic();
    }

    void StartMusic(string path) => Remember(bgmEventId_ = PlayLoop(path));

    void Remember(uint id)
    {
        music_.RemoveAll(static old => SoundEngine.GetPosition(old, out _) != Result.Success);
        if (id != 0)
            music_.Add(id);
    }

    void ForgetMusic()
    {
        music_.Clear();
        (bgmEventId_, bgmEventPath_) = (0, "");
    }
}
