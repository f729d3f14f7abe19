/*
 * Runs one video at a time and tells listeners how far it is. Open starts a playback that loads on
 * its own, Update polls it until it is ready, and from then on moves it forward while isPlaying is
 * set. Close ends it and raises Closed, so that nobody goes on showing its picture.
 */
namespace VeltEngine;

/// <summary>Plays a video file where a <see cref="UI.MediaDisplay"/> shows it.</summary>
public sealed class MediaPlayer : VeltBehaviour
{
    const int NoError = 0, CannotOpen = 100;

    VideoPlayback? playback;
    bool isPlaying, isReady;

    /// <summary>With the number of what went wrong, else 0.</summary>
    public event Action<MediaPlayer, MediaEvent, int>? Events;

    /// <summary>The picture goes with its video.</summary>
    internal event Action? Closed;

    internal Texture? Picture => playback?.Picture;

    /// <returns>Whether there is such a file. What it holds turns out later.</returns>
    public bool Open(string path, bool playAtOnce = true)
    {
        Close();
        playback = new(path);
        isPlaying = playAtOnce;
        // A missing file still leaves a playback behind, whose failure Update later reports as
        // Error.
        return File.Exists(path);
    }

    public void Play() => isPlaying = playback != null;

    public void Stop()
    {
        isPlaying = false;
        Seek(0);
    }

    /// <summary>
    /// Until the file is open its duration counts as 0, so an earlier seek ends at 0.
    /// </summary>
    public void Seek(double seconds) => playback?.Time = seconds;

    public void Close()
    {
        playback?.Dispose();
        playback = null;
        isPlaying = isReady = false;
        Closed?.Invoke();
    }

    protected override void OnDestroy() => Close();

    protected override void Update()
    {
        try
        {
            if (playback?.TryOpen() == true)
            {
                isReady = true;
                Events?.Invoke(this, MediaEvent.Ready, NoError);
            }
        }
        catch (Exception e) when (playback != null && !isReady)
        {
            EngineConsole.LogError($"A video cannot be played: {e.Message}");
            // Closes before it reports, so that a handler may open another video at once.
            Close();
            Events?.Invoke(this, MediaEvent.Error, CannotOpen);
        }
        if (isReady && isPlaying)
            Advance(playback!);
    }

    void Advance(VideoPlayback video)
    {
        // Read before the advance, which may move the time off 0.
        var begins = video.Time == 0;
        if (video.Advance(Time.UnscaledDeltaTime, maySkip: true) && begins)
            Events?.Invoke(this, MediaEvent.Started, NoError);
        if (!video.IsOver)
            return;
        isPlaying = false;
        Events?.Invoke(this, MediaEvent.Finished, NoError);
    }
}
