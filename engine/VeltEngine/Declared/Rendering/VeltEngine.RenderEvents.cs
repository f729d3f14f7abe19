/*
 * Announces rendering stages at two levels: a context covering a list of cameras, and each single
 * camera. Begin and end calls come in pairs, with camera calls belonging inside the context pair.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class RenderEvents
{
    public static event Action<RenderContext, List<Camera>>? BeginContext { add { } remove { } }
    public static event Action<RenderContext, List<Camera>>? EndContext { add { } remove { } }
    public static event Action<RenderContext, Camera>? BeginCamera { add { } remove { } }
    public static event Action<RenderContext, Camera>? EndCamera { add { } remove { } }
    public static void RaiseBeginContext(RenderContext c, List<Camera> cameras) => throw null!;
    public static void RaiseEndContext(RenderContext c, List<Camera> cameras) => throw null!;
    public static void RaiseBeginCamera(RenderContext c, Camera camera) => throw null!;
    public static void RaiseEndCamera(RenderContext c, Camera camera) => throw null!;
    public static bool CaptureEnabled { get; set; }
    /// <summary>
    /// The result may be null as well as empty, so test for null before looping over it.
    /// </summary>
    public static IReadOnlyList<Action<RenderTargetId, CommandList>>? CaptureActions(Camera c) => throw null!;
}
