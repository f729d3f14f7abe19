using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.UI;
using ZResource;

namespace Orvex.ZUi;

/// <summary>
/// The user interface as a whole: its canvas and camera, the layers that views lie in, the sizes that they count in, and the
/// work that widgets have in every frame.
/// </summary>
public sealed partial class ZUiRoot : ZSingleton<ZUiRoot>, ILifecycle, IInitAsync, IUpdate, IGameView, IScreens
{
    public const int DESIGNSIZE_WIDTH = 1920;
    public const int DESIGNSIZE_HEIGHT = 1080;

    // Kinds of components that a part of a view looks for beside itself.
    public const byte LAYOUT_ELEMENT = 1;
    public const byte RECT_TRANSFORM = 2;
    public const byte CANVAS = 4;
    public const byte ZUI_DEPTH = 8;
    public const byte CANVAS_GROUP = 16;

    /// <summary>The object layer of the UI, and the mask of it alone.</summary>
    public static int UI_LAYER, UI_LAYER_MASK;

    Transform? rootTrans_;
    RectTransform? rectTransformUIRoot_;
    Camera? uiCam_;
    ZUIMask? uiMask_;
    EventSystem? eventSystem_;
    Canvas? canvas_;
    CanvasScaler? canvasScaler_;
    Scenode? fps_, lag_, clickEffect_;

    public UILayerManager UILayerManager { get; } = new();
    public CanvasScaler? CanvasScaler => canvasScaler_;
    public RectTransform? RectTransformUIRoot => rectTransformUIRoot_;
    public EventSystem? EventSystem => eventSystem_;
    public Camera? UICam => uiCam_;
    public Canvas? RootCanvas => canvas_;

    Camera? IGameView.MainCamera => CameraManager.Instance.MainCamera;

    public void Init()
    {
        IScreens.Current = this;
        UI_LAYER = LayerMask.NameToLayer("UI");
        UI_LAYER_MASK = 1 << UI_LAYER;
        updaters_ = ZHashSet<IWidgetUpdater>.Rent();
        present_ = ZList<IWidgetUpdater>.Rent();
        WarmupDeviceInfo();
    }

    public void Update(float deltaTime) => UpdateWidgets(deltaTime);

    /// <summary>The root object stays for the rest of the run.</summary>
    public void UnInit()
    {
        ZList<IWidgetUpdater>.Return(ref present_);
        ZHashSet<IWidgetUpdater>.Return(ref updaters_);
        SetUIInvisible(false);
        var loader = ZResLoader.Instance;
        loader.ReleaseInstance(ref fps_);
        loader.ReleaseInstance(ref lag_);
        loader.ReleaseInstance(ref clickEffect_);
        (rootTrans_, uiCam_, eventSystem_, canvas_, canvasScaler_) = (null, null, null, null, null);
        UILayerManager.UnInit();
        IScreens.Current = null;
    }

    public void SetUIInvisible(bool invisible)
    {
        if (uiCam_)
            uiCam_!.CullingMask = invisible ? 0 : ZLayerUtils.LAYER_MASK_UI;
    }

    public void SetSelectedScenode(Scenode? go)
    {
        if (go)
            eventSystem_!.SetSelected(go);
    }

    /// <param name="pixelDragThreshold">In canvas units.</param>
    public void SetPixelDragThreshold(int pixelDragThreshold)
    {
        var height = canvasScaler_?.ReferenceResolution.Y ?? 0;
        eventSystem_!.PixelDragThreshold = height == 0 ? pixelDragThreshold : (int)(Screen.Height / height * pixelDragThreshold);
    }

    /// <summary>Scripts still call it.</summary>
    public void ActiveDebugLogManager() { }

    public void ActiveDebug(bool visible)
    {
        Activate(fps_, visible);
        Activate(lag_, visible);
    }

    public void SetClickEffectIsShow(bool isShow) => Activate(clickEffect_, isShow);

    public void SetUIMaskState(bool state)
    {
        if (uiMask_)
            uiMask_!.Scenode.SetActiveEx(state);
    }

    static void Activate(Scenode? node, bool active)
    {
        if (node)
            node!.SetActive(active);
    }
}
