using DAraz.Timer;
using Halvor.Rendering;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Keeps blurred pictures of the game by their keys, and has one taken at a time.</summary>
public sealed class ZSceneMaskMgr : ZSingleton<ZSceneMaskMgr>, ILifecycle
{
    public const string DEFAULT_CAPTURE_KEY = "default";

    const int Smaller = 2;
    const ulong LongestMilliseconds = 500;

    readonly record struct Request(string Key, bool IsHideAllUI, bool DrawDirectly, SceneMaskData? Look);

    readonly Dictionary<string, RenderTexture> pictures = [];
    readonly Dictionary<string, List<Action>> callbacks = [];
    readonly List<Request> waiting = [];
    string current = "";
    int captures;
    ulong protectTimer_;

    public bool IsCapturing { get; private set; }

    /// <summary>A picture is about to go: whoever shows it lets it go first.</summary>
    internal event Action<RenderTexture>? Leaving;

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll()
    {
        waiting.Clear();
        foreach (var key in pictures.Keys.ToList())
            ClearSceneMaskTexture(key);
        End(captures);
        foreach (var key in callbacks.Keys.ToList())
            InvokeCallBack(key);
    }

    /// <param name="isHideAllUI">a picture without the interface</param>
    /// <param name="completedCallBack">told when the picture is there, or will not come</param>
    /// <param name="drawDirectly">it stands in place of the scene until it is cleared</param>
    public void CaptureScreen(string key, bool isHideAllUI, Action? completedCallBack = null, bool drawDirectly = false) =>
        CaptureScreen(key, isHideAllUI, completedCallBack, drawDirectly, null);

    internal void CaptureScreen(string key, bool isHideAllUI, Action? completedCallBack, bool drawDirectly, SceneMaskData? look)
    {
        if (completedCallBack != null)
            AddCallBack(key, completedCallBack);
        if (IsCapturing && (key == current || !pictures.ContainsKey(key)))
            waiting.Add(new(key, isHideAllUI, drawDirectly, look));
        else
            Begin(new(key, isHideAllUI, drawDirectly, look));
    }

    void Begin(in Request request)
    {
        if (pictures.ContainsKey(request.Key) || !ZDrawSceneMaskPass.IsRuntimeActive || Eye is not { } camera)
        {
            InvokeCallBack(request.Key);
            return;
        }
        var scale = (RenderPipelineAsset.Current as ZRenderPipelineAsset)?.renderScale ?? 1;
        var picture = RenderTexture.GetTemporary(new()
        {
            Width = Math.Max((int)(scale * camera.PixelWidth / Smaller), 1), Height = Math.Max((int)(scale * camera.PixelHeight / Smaller), 1),
            Format = GraphicsDevice.DefaultFormat(camera.AllowHdr ? DefaultFormat.Hdr : DefaultFormat.Ldr),
        });
        pictures.Add(request.Key, picture);
        (current, IsCapturing) = (request.Key, true);
        var capture = ++captures;
        // Armed first: the renderer may answer at once.
        protectTimer_ = ZTimer.GloabalTimer.Schedule(_ => End(capture), 0, LongestMilliseconds);
        ZDrawSceneMaskPass.Instance!.DrawSceneMask(request.IsHideAllUI, request.DrawDirectly, picture, () => End(capture), request.Look);
    }

    static Camera? Eye => (CameraManager.IsInitialized ? CameraManager.Instance.MainCamera : Camera.Main) is { } camera && camera ? camera : null;

    /// <summary>The answer of an earlier capture ends no later one.</summary>
    void End(int capture)
    {
        if (!IsCapturing || capture != captures)
            return;
        IsCapturing = false;
        ZTimer.GloabalTimer.Cancel(ref protectTimer_);
        var key = current;
        current = "";
        InvokeCallBack(key);
        while (!IsCapturing && waiting.Count > 0)
        {
            var next = waiting[0];
            waiting.RemoveAt(0);
            Begin(next);
        }
    }

    public RenderTexture? GetSceneMaskTexture(string key) => pictures.GetValueOrDefault(key);

    public void AddSceneMaskTexture(string key, RenderTexture texture)
    {
        if (ReferenceEquals(GetSceneMaskTexture(key), texture))
            return;
        ClearSceneMaskTexture(key);
        pictures.Add(key, texture);
    }

    /// <summary>A picture that was still to be taken is wanted no more.</summary>
    public void ClearSceneMaskTexture(string key)
    {
        if (waiting.RemoveAll(request => request.Key == key) > 0 && key != current)
            InvokeCallBack(key);
        if (!pictures.Remove(key, out var picture))
            return;
        Leaving?.Invoke(picture);
        ZDrawSceneMaskPass.Instance?.UndrawSceneMask(picture);
        RenderTexture.ReleaseTemporary(picture);
    }

    public void AddCallBack(string key, Action callback)
    {
        if (!callbacks.TryGetValue(key, out var all))
            callbacks.Add(key, all = []);
        all.Add(callback);
    }

    /// <summary>Tells all who asked for the key, once.</summary>
    public void InvokeCallBack(string key)
    {
        if (!callbacks.Remove(key, out var all))
            return;
        foreach (var callback in all)
            callback();
    }
}
