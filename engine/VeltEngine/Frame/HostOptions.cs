namespace VeltEngine;

public sealed class HostOptions
{
    /// <summary>No window, no graphics: the frame runs all the same.</summary>
    public bool Headless;

    /// <summary>The window is there and drawn into, but not shown.</summary>
    public bool Hidden;

    /// <summary>
    /// Each frame waits for what was begun to load before it, and takes all of it, however long that keeps it. So a load takes
    /// as many frames on any machine.
    /// </summary>
    public bool WaitsForLoads;

    /// <summary>Title of the window.</summary>
    public string Title = "";
}
