/*
 * Holds the decoding tasks of the wanted picture and the three after it in a ring, where a frame's
 * slot is its number modulo the ring's length. Each TryTake starts the tasks that are missing and
 * copies a picture only once its task has ended, so the caller is never kept waiting. A slot owns
 * its unmanaged pixels until Drop has them freed.
 */
namespace VeltEngine;

/// <summary>Decodes the pictures that come next on other threads.</summary>
sealed class VideoFrames(VideoFile file) : IDisposable
{
    const int Ahead = 4;

    readonly (int Frame, Task<nint>? Pixels)[] ring = new (int, Task<nint>?)[Ahead];

    /// <summary>Copies a picture when it is ready; a damaged one leaves the last one standing.</summary>
    public unsafe bool TryTake(int frame, Texture2D into)
    {
        for (var next = frame; next < Math.Min(frame + Ahead, file.Track.Count); next++)
            Want(next);
        if (ring[frame % Ahead].Pixels is not { IsCompleted: true } picture)
            return false;
        if (picture is { IsCompletedSuccessfully: true, Result: not 0 and var pixels })
        {
            var texels = into.GetPixels<uint>();
            var source = (uint*)pixels;
            var row = into.Width;
            for (var y = into.Height - 1; y >= 0; y--, source += row)
                new ReadOnlySpan<uint>(source, row).CopyTo(texels[(y * row)..]);
            into.Apply();
        }
        return true;
    }

    public void Dispose()
    {
        foreach (ref var slot in ring.AsSpan())
            Drop(ref slot.Pixels);
    }

    void Want(int frame)
    {
        ref var slot = ref ring[frame % Ahead];
        // Asking again for the same frame keeps its task, whether running or done.
        if (slot.Pixels != null && slot.Frame == frame)
            return;
        Drop(ref slot.Pixels);
        slot = (frame, Task.Run(() => file.Decode(frame)));
    }

    static void Drop(ref Task<nint>? picture)
    {
        // Works for a running task too: its pixels are freed when it ends.
        picture?.ContinueWith(static done => VideoFile.Free(done.Result), TaskContinuationOptions.OnlyOnRanToCompletion | TaskContinuationOptions.ExecuteSynchronously);
        picture = null;
    }
}
