/*
 * Displays a picture that ZSceneMaskMgr keeps under curCaptureKey_. CustomCaptureScreen asks the
 * manager for a new one and shows it when told that it is there; SetSceneMaskByKey turns to one
 * that may exist already. The manager owns the textures, so between Init and UnInit this image
 * listens to Leaving and drops its reference before one is released.
 */
using Halvor.Rendering;
using Orvex.Core;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Shows a blurred picture of the game as it was when somebody asked for it.</summary>
public sealed class ZSceneMask : RawImage, IWidget, ILifecycle
{
    public const string DEFAULT_NAME = "ZSceneMask";
    public const string SHORT_NAME = "SceneMask";

    [SerializeField] bool drawSceneMaskDirectly_;
    public MaskBlurMode BlurModeData = MaskBlurMode.GaussianBlur;
    public MaskDownScale DownScaleData = MaskDownScale._1X1;
    public int FrameCount = 1;
    public float BlurRadius = 1;
    public Color TintColor = new(1, 1, 1, 0);
    string curCaptureKey_ = ZSceneMaskMgr.DEFAULT_CAPTURE_KEY;
    bool initDirty_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    protected override void Awake()
    {
        base.Awake();
        if (GameContext.IsRunning)
            Init();
    }

    protected override void OnDestroy()
    {
        UnInit();
        base.OnDestroy();
    }

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        ZSceneMaskMgr.Instance.Leaving += LetGo;
        // Picks up a picture that was taken under the current key before this image existed.
        Show();
        Fit();
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ZSceneMaskMgr.Instance.Leaving -= LetGo;
        ClearAll();
    }

    public void ClearAll() => Texture = null;

    /// <summary>
    /// If the manager already has a picture for the key, no new one is taken and the old one is
    /// shown. Whoever wants a fresh one must clear the key there first.
    /// </summary>
    public void CustomCaptureScreen(string key, bool isHideAllUI, Action? completedCallBack = null)
    {
        curCaptureKey_ = key;
        ZSceneMaskMgr.Instance.CaptureScreen(key, isHideAllUI, () =>
        {
            // The answer may come after this image was destroyed or given another key; then the
            // picture isn't shown, but the caller is still told.
            if (this && curCaptureKey_ == key)
                Show();
            completedCallBack?.Invoke();
        }, drawSceneMaskDirectly_, new(BlurModeData, DownScaleData, FrameCount, BlurRadius, TintColor));
    }

    public void SetSceneMaskByKey(string? key)
    {
        if (string.IsNullOrEmpty(key))
        {
            ZDebug.LogError("[ZSceneMask] SetSceneMaskByKey fail, key is null or empty!");
            return;
        }
        curCaptureKey_ = key;
        Show();
    }

    void Show()
    {
        // With no picture under the key, the present texture stays.
        if (ZSceneMaskMgr.Instance.GetSceneMaskTexture(curCaptureKey_) is { } picture)
            Texture = picture;
    }

    void LetGo(RenderTexture picture)
    {
        // Leaving is raised for any picture of the manager, so only the one on display is dropped.
        if (ReferenceEquals(Texture, picture))
            Texture = null;
    }

    /// <summary>Reaches under the notch of the screen.</summary>
    void Fit()
    {
        if (!ZDrawSceneMaskPass.IsRuntimeActive || drawSceneMaskDirectly_ || ZUiRoot.Instance is not { } root)
            return;
        // Each offset pushes one edge outwards: with a notch of 80 and All, the image reaches 80
        // past its anchors on the right and 80 on the left.
        if (root.NotchOffsetDir is ENotchOffsetDir.Right or ENotchOffsetDir.All)
            RectTransform.OffsetMax = new(root.NotchHeight, 0);
        if (root.NotchOffsetDir is ENotchOffsetDir.Left or ENotchOffsetDir.All)
            RectTransform.OffsetMin = new(-root.NotchHeight, 0);
    }
}
