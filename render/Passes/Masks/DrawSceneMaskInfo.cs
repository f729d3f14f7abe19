namespace Halvor.Rendering;

/// <summary>Somebody wants a blurred picture of the game in a texture.</summary>
/// <param name="isHideUI">Without the interface.</param>
/// <param name="drawDirectly">The picture then stands in for the scene until it is given back.</param>
sealed class DrawSceneMaskInfo(bool isHideUI, bool drawDirectly, RenderTexture drawRT, Action drawCallback)
{
    Action? callback = drawCallback;

    public bool IsHideUI => isHideUI;
    public bool DrawDirectly => drawDirectly;
    public RenderTexture DrawRT => drawRT;

    /// <summary>Once.</summary>
    public void Tell()
    {
        var told = callback;
        callback = null;
        told?.Invoke();
    }
}
