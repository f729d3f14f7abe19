namespace DAraz;

/// <summary>Names a stretch of code for a profiler; without one it does nothing.</summary>
public readonly struct ScopedTimer(string tag) : IDisposable
{
    public string Tag { get; } = tag;

    public void Dispose()
    {
    }
}
