namespace VeltEngine;

public sealed class SceneOperation : AsyncOperation
{
    /// <summary>What was loaded; invalid before the end, after a failure and for unloading.</summary>
    public Scene Scene { get; internal set; }

    internal bool IsCancelled { get; private set; }

    /// <summary>The scene does not appear, and replaces nothing.</summary>
    public void Cancel() => IsCancelled = true;
}
