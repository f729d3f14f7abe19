namespace Halvor.Rendering;

/// <summary>
/// Keeps who waits for a blurred picture of the game, and shows such a picture in place of the scene: behind a window that covers
/// the screen nobody needs to draw it anew.
/// </summary>
public sealed class ZDrawSceneMaskPass : ZScriptableRendererPassSingleton<ZDrawSceneMaskPass>
{
    readonly List<DrawSceneMaskInfo> requests = [];
    RenderTexture? drawingSceneMask_;

    /// <summary>The scene itself rests.</summary>
    public static bool StandsForScene => IsRuntimeActive && Instance!.IsDrawingSceneMask;

    public bool IsDrawingSceneMask => drawingSceneMask_ is not null;
    public int CurrentStackCount => requests.Count;
    public RenderTexture? DrawMaskRT => Current?.DrawRT;

    /// <summary>The one that is served.</summary>
    internal DrawSceneMaskInfo? Current => requests.Count > 0 ? requests[0] : null;

    /// <param name="callback">Called when the picture was taken; it gets softer in the frames after that.</param>
    public void DrawSceneMask(bool isHideUI, bool drawDirectly, RenderTexture? drawRT, Action? callback, SceneMaskData? look = null)
    {
        if (callback is null)
            return;
        if (drawRT is null)
        {
            callback();
            ZDebug.LogError("[ZDrawSceneMaskPass] DrawSceneMask error, the drawRT is null!");
            return;
        }
        if (!(isHideUI ? ZGenSceneMaskPass.IsRuntimeActive : ZGenUIMask.IsRuntimeActive))
        {
            callback();
            ZDebug.LogError("[ZDrawSceneMaskPass] DrawSceneMask error, the pass is not runtime active!");
            return;
        }
        requests.Add(new(isHideUI, drawDirectly, drawRT, callback, look));
    }

    /// <summary>The texture is needed no more.</summary>
    public void UndrawSceneMask(RenderTexture? maskRT)
    {
        if (maskRT is null)
        {
            ZDebug.LogError("[ZDrawSceneMaskPass] UndrawSceneMask error, the mastRT is null!");
            return;
        }
        if (requests.FindLastIndex(request => ReferenceEquals(request.DrawRT, maskRT)) is >= 0 and var index)
        {
            var request = requests[index];
            Remove(index);
            request.Tell();
        }
        if (ReferenceEquals(drawingSceneMask_, maskRT))
            drawingSceneMask_ = null;
    }

    /// <summary>The picture was taken.</summary>
    internal void DrawSceneMaskCallback()
    {
        if (Current is not { } request)
            return;
        if (request.DrawDirectly)
            drawingSceneMask_ = request.DrawRT;
        request.Tell();
    }

    /// <summary>The picture is as soft as it shall be. Who came last is next.</summary>
    internal void DrawSceneMaskComplete()
    {
        if (requests.Count > 0)
            Remove(0);
    }

    public override bool OnInitialize() => CheckMaterial("Farshore/DrawSceneMask");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        // What lies behind the picture, and effects that would shine through it.
        if (IsDrawingSceneMask)
            cullingParameters.CullingMask = 0;
        return IsDrawingSceneMask;
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.Clear(ClearFlag.Color, default);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, drawingSceneMask_);
        ZRenderingUtils.Cover(cmd, material!, 0);
    }

    public override void OnDispose()
    {
        drawingSceneMask_ = null;
        while (requests.Count > 0)
        {
            var request = requests[^1];
            requests.RemoveAt(requests.Count - 1);
            request.Tell();
        }
    }

    void Remove(int index)
    {
        requests[index] = requests[^1];
        requests.RemoveAt(requests.Count - 1);
    }
}
