namespace Halvor.Rendering;

/// <summary>A kind of drawing pass that the renderer has once.</summary>
public abstract class ZDrawObjectsPassSingleton<T> : ZDrawObjectsPass where T : ZDrawObjectsPassSingleton<T>
{
    static T? s_Instance;

    public static T? Instance => s_Instance;

    /// <summary>Setting it does nothing while there is no such pass.</summary>
    public static bool IsRuntimeActive
    {
        get => s_Instance is { } pass && pass && pass.isUsable;
        set
        {
            if (s_Instance is { } pass && pass)
                pass.runtimeActive = value;
        }
    }

    public override void AfterInitialized() => s_Instance = (T)this;

    public override void AfterDisposed(bool disposing)
    {
        if (disposing && ReferenceEquals(s_Instance, this))
            s_Instance = null;
    }
}
