namespace VeltEngine;

/// <summary>Moments of a frame's drawing, raised by the pipeline.</summary>
public static class RenderEvents
{
    static bool isInContext;

    public static event Action<RenderContext, List<Camera>>? BeginContext;
    public static event Action<RenderContext, List<Camera>>? EndContext;
    public static event Action<RenderContext, Camera>? BeginCamera;
    public static event Action<RenderContext, Camera>? EndCamera;

    public static void RaiseBeginContext(RenderContext c, List<Camera> cameras)
    {
        isInContext = true;
        BeginContext?.Invoke(c, cameras);
    }

    public static void RaiseEndContext(RenderContext c, List<Camera> cameras)
    {
        isInContext = false;
        EndContext?.Invoke(c, cameras);
    }

    public static void RaiseBeginCamera(RenderContext c, Camera camera) => BeginCamera?.Invoke(c, camera);
    public static void RaiseEndCamera(RenderContext c, Camera camera) => EndCamera?.Invoke(c, camera);

    /// <summary>Nobody records pictures of single cameras here.</summary>
    public static bool CaptureEnabled { get; set; }
    public static IReadOnlyList<Action<RenderTargetId, CommandList>>? CaptureActions(Camera c) => null;

    /// <summary>Listeners start work at the begin and collect it at the end, so a pipeline that failed in between must not cost them the end.</summary>
    internal static void Close(RenderContext c, List<Camera> cameras)
    {
        if (isInContext)
            RaiseEndContext(c, cameras);
    }
}
