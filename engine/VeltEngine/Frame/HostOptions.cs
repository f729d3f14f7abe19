namespace VeltEngine;

public sealed class HostOptions
{
    /// <summary>No window, no graphics: the frame runs all the same.</summary>
    public bool Headless;

    /// <summary>The window is there and drawn into, but not shown.</summary>
    public bool Hidden;

    /// <summary>Title of the window.</summary>
    public string Title = "";
}
