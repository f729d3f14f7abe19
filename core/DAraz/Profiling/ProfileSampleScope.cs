namespace DAraz;

/// <summary>Names a sample for a profiler; without one it does nothing.</summary>
public readonly struct ProfileSampleScope : IDisposable
{
    public static ProfileSampleScope CreateScope(string tag) => default;

    public void Dispose()
    {
    }
}
