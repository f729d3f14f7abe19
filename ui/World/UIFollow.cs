/*
 * Moves an element towards the player's character on the screen and scales it by the camera's
 * distance. Init places it at once and registers Step for the UiFollow event; Step lets Aim work
 * out the target and then goes part of the way. initDirty_ pairs Init with UnInit, so repeated
 * calls do nothing.
 */
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Keeps an element beside the player's character on the screen, larger when the camera is near.</summary>
public sealed class UIFollow : VeltBehaviour, IWidget, ILifecycle
{
    public const string DEFAULT_NAME = "UIFollow";
    public const string SHORT_NAME = "UIFollow";

    const float Speed = 5;

    [SerializeField] RectTransform? followUI_;
    [SerializeField] float camMinDis_, camMaxDis_, minScale_, maxScale_, offsetMinX_, offsetMaxX_, offsetMinY_, offsetMaxY_;
    [SerializeField] bool mirror_;
    ZEventHandler? executePosEvent_;
    Vector2 uiPos_, lastUiPos_;
    bool initDirty_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    protected override void Awake() => Init();
    protected override void OnDestroy() => UnInit();

    public void ClearAll() { }

    public void Init()
    {
        if (initDirty_ || followUI_ is not { } element)
            return;
        initDirty_ = true;
        element.AnchoredPosition = default;
        Aim(element);
        element.AnchoredPosition = uiPos_;
        // The handler is kept in a field because UnInit has to hand back the same one.
        ZWorld.Instance.RegWorldEvent(EEventLocalType.UiFollow, executePosEvent_ ??= new(Step));
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.UiFollow, executePosEvent_!);
    }

    void Step()
    {
        if (followUI_ is not { } element || !element)
            return;
        Aim(element);
        // A frame of 0.02 seconds covers 0.02 * 5 = 0.1 of the way; from 0.2 seconds on, the
        // element reaches its target at once.
        element.AnchoredPosition = lastUiPos_ + (uiPos_ - lastUiPos_) * Mathf.Clamp01(Time.DeltaTime * Speed);
    }

    void Aim(RectTransform element)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || CameraManager.Instance.MainCamera is not { } camera || ZUiRoot.Instance is not { RootCanvas: { } canvas } root)
            return;
        var feet = player.Model?.GetAttrGoPosition() ?? default;
        Vector2 screen = camera.WorldToScreen(feet + Vector3.Up);
        if (!RectUtility.ScreenToLocal((RectTransform)canvas.Transform, screen, root.UICam, out var place))
            return;
        lastUiPos_ = element.AnchoredPosition;
        // Runs from 1 at camMinDis_ or closer to 0 at camMaxDis_ or beyond. With limits 2 and 10,
        // a distance of 4 gives 1 - 2 / 8 = 0.75.
        var near = 1 - Mathf.Clamp01((Vector3.Distance(camera.Transform.Position, feet) - camMinDis_) / (camMaxDis_ - camMinDis_));
        var aside = (offsetMaxX_ - offsetMinX_) * near;
        // Math.Clamp throws when a minimum exceeds its maximum, so the authored offsets must be in
        // order.
        uiPos_ = new(Math.Clamp(place.X + (mirror_ ? offsetMaxX_ - aside : offsetMinX_ + aside), offsetMinX_, offsetMaxX_), Math.Clamp(place.Y, offsetMinY_, offsetMaxY_));
        var scale = minScale_ + near * (maxScale_ - minScale_);
        element.LocalScale = new(scale, scale, 1);
    }
}
