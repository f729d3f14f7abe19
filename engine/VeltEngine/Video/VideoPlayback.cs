namespace VeltEngine;

/// <summary>A video that runs in a texture. Whoever shows it moves it on in each frame.</summary>
sealed class VideoPlayback : IDisposable
{
    readonly Task<VideoFile> opening;
    VideoFile? file;
    VideoFrames? frames;
    int shown = -1;
    double time;

    public VideoPlayback(string address) => opening = Task.Run(() => VideoFile.Open(address));

    public Texture2D? Picture { get; private set; }

    public double Time
    {
        get => time;
        set => time = Math.Clamp(value, 0, file?.Track.Duration ?? 0);
    }

    public int Frame
    {
        get => Math.Max(shown, 0);
        set => Time = file?.Track.StartOf(Math.Clamp(value, 0, file.Track.Count - 1)) ?? 0;
    }

    /// <summary>True once, when the file is open. Throws whatever kept it from opening.</summary>
    public bool TryOpen()
    {
        if (file != null || !opening.IsCompleted)
            return false;
        file = opening.GetAwaiter().GetResult();
        frames = new(file);
        Picture = new(file.Track.Width, file.Track.Height, GraphicsFormat.R8G8B8A8_SRGB) { Name = "video", Wrap = TextureWrap.Clamp };
        return true;
    }

    /// <param name="maySkip">Pictures that come too late are left out; otherwise the time waits for each of them.</param>
    /// <returns>Whether there is a new picture.</returns>
    public bool Advance(double seconds, bool maySkip)
    {
        var track = file!.Track;
        // The first picture is always waited for.
        var next = shown < 0 ? time : Math.Min(time + seconds, track.Duration);
        var wanted = track.At(next);
        if (!maySkip && wanted > shown + 1 && shown >= 0)
            (wanted, next) = (shown + 1, track.StartOf(shown + 1));
        var isNew = wanted != shown && frames!.TryTake(wanted, Picture!);
        if (isNew)
            shown = wanted;
        if (isNew || wanted == shown || maySkip && shown >= 0)
            time = next;
        return isNew;
    }

    /// <summary>Nothing follows.</summary>
    public bool IsOver => file != null && time >= file.Track.Duration;

    public void Dispose()
    {
        frames?.Dispose();
        opening.ContinueWith(static opened => opened.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        VeltObject.DestroyImmediate(Picture);
        Picture = null;
    }
}
