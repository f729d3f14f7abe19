namespace VeltEngine;

public sealed class HostOptions
{
    /// <summary>No window, no graphics: the frame runs all the same.</summary>
    public bool Headless;
}
