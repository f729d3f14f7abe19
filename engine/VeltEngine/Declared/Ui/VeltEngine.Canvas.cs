/*
 * Behaviour that holds a canvas's render mode, camera, sorting and shader channel settings. Scale
 * and root information are get-only here.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

public sealed class Canvas : Behaviour
{
    public RenderMode RenderMode { get; set; }
    /// <summary>
    /// May be null, so code that reads the camera must check it first.
    /// </summary>
    public Camera? WorldCamera { get; set; }
    public float PlaneDistance { get; set; }
    public ShaderChannels AdditionalChannels { get; set; }
    public bool OverrideSorting { get; set; }
    public int SortingOrder { get; set; }
    public int SortingLayer { get; set; }
    public float ScaleFactor => throw null!;
    public bool IsRoot => throw null!;
    public Canvas Root => throw null!;
    public static void ForceUpdateCanvases() => throw null!;
}
