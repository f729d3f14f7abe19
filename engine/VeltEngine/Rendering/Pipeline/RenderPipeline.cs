namespace VeltEngine;

/// <summary>Draws the cameras of a frame. It is called once in every frame, also without a camera or a device.</summary>
public abstract class RenderPipeline : IDisposable
{
    protected internal abstract void Render(RenderContext c, Camera[] cameras);

    /// <summary>What the engine calls.</summary>
    protected internal virtual void Render(RenderContext c, List<Camera> cameras) => Render(c, cameras.ToArray());

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) { }
}
