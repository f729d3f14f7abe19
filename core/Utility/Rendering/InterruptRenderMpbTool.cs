using VeltEngine;

namespace Orvex.Utility;

/// <summary>Frees all renderers below its object of the values that were set for them alone.</summary>
public sealed class InterruptRenderMpbTool : VeltBehaviour
{
    static readonly MaterialPropertyBlock none = new();

    public void Refresh()
    {
        var renderers = new List<Renderer>();
        Scenode.GetComponentsInChildren(false, renderers);
        foreach (var renderer in renderers)
            renderer.SetPropertyBlock(none);
    }
}
