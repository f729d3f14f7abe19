/*
 * Base for render pipelines; the array overload of Render must be implemented.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public abstract class RenderPipeline : IDisposable
{
    protected internal abstract void Render(RenderContext c, Camera[] cameras);
    /// <summary>
    /// Does nothing unless a subclass overrides it.
    /// </summary>
    protected internal virtual void Render(RenderContext c, List<Camera> cameras) { }
    public void Dispose() => throw null!;
    protected virtual void Dispose(bool disposing) { }
}
