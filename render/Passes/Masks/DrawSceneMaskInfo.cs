namespace Halvor.Rendering;

/// <summary>Somebody wants a blurred picture of the game in a texture.</summary>
/// <param name="isHideUI">Without the interface.</param>
/// <param name="drawDirectly">The picture then stands in for the scene until it is given back.</param>
/// <param name="look">Null for the usual one.</param>
sealed class DrawSceneMaskInfo(bool isHideUI, bool drawDirectly, RenderTexture drawRT, Action drawCallback, SceneMaskData? look)
{
    Action? callback = drawCallback;

    public bool IsHideUI => isHideUI;
    public bool DrawDirectly => drawDirectly;
    public RenderTexture DrawRT => drawRT;
    public SceneMaskData? Look => look;

    /// <summary>Once.</summary>
    public void Tell()
    {
        var told = callback;
        callback = null;
        told?.Invoke();
    }
}
