namespace VeltEngine;

/// <summary>Something without a mesh: its corners are written anew for each camera that sees it. It casts no shadow.</summary>
public abstract class EffectRenderer : Renderer
{
    static readonly List<EffectRenderer> shown = [];

    int number;

    /// <summary>Those that run.</summary>
    internal static List<EffectRenderer> Shown => shown;

    internal sealed override Mesh? Mesh => null;

    /// <summary>So many quads it writes at most now.</summary>
    internal abstract int QuadCount { get; }

    /// <summary>Gives the number of quads, of four corners each.</summary>
    internal abstract int Write(in EffectView view, Span<EffectVertex> into);

    private protected override void OnRun()
    {
        number = shown.Count;
        shown.Add(this);
    }

    private protected override void OnStop()
    {
        var last = shown[^1];
        shown[last.number = number] = last;
        shown.RemoveAt(shown.Count - 1);
    }
}
