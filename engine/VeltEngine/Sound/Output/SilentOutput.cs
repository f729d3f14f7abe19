using VeltEngine;

namespace Sonvex;

/// <summary>Takes the sound of each frame and keeps the last second of it.</summary>
sealed class SilentOutput(Mixer mixer)
{
    readonly float[] second = new float[MediaHeader.Rate * 2];
    double due;

    public ReadOnlySpan<float> Capture => second;

    public void Advance()
    {
        due += Time.UnscaledDeltaTime * (double)MediaHeader.Rate;
        var samples = (int)due;
        due -= samples;
        // A frame is never longer than a second.
        var fresh = samples * 2;
        second.AsSpan(fresh).CopyTo(second);
        mixer.Render(second.AsSpan(second.Length - fresh), SoundEngine.IsCaptured);
    }
}
