/*
 * Decides in PC mode whether the pointer is shown or locked, from one flag per EMouseLockSource.
 * Callers set flags through SetMouseVisibleSource; updateMouseLock turns them into calls on the
 * pointer adapter and moves the input between UI and the default play mode. It runs on Update,
 * when focus returns and when the UI's event system is ready. That last event also initialises the
 * adapter, which Init leaves alone.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Core;
using Orvex.Launch;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.EventSystems;

namespace Orvex.ZInput;

/// <summary>Shows the pointer as long as somebody asks for it, and keeps it for the camera otherwise. The input's mode follows.</summary>
public sealed class ZMouseManager : ZSingleton<ZMouseManager>, ILifecycle, IUpdate
{
    /// <summary>
    /// Indexed by the enum's number, so its values must lie between 0 and their count minus one.
    /// </summary>
    readonly bool[] isShownFor_ = new bool[Enum.GetValues<EMouseLockSource>().Length];
    readonly ZEventHandler inputEventHandler_, uiInputEventSystemHandler_;
    readonly PlayerMousePointerAdpter playerMousePointer_ = new();

    public ZMouseManager()
    {
        inputEventHandler_ = new(onInputReady);
        uiInputEventSystemHandler_ = new(onInputUIEventSystemReady);
    }

    public bool IsMouseLock => Cursor.LockState == CursorLock.Locked;

    public IPlayerMousePointer PlayerMousePointer => playerMousePointer_;

    public void Init()
    {
        if (GameUpdater.Instance is { } updater)
            updater.OnFocus += OnApplicationFocus;
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputReady, inputEventHandler_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputUIEventSystemReady, uiInputEventSystemHandler_);
    }

    public void UnInit()
    {
        playerMousePointer_.UnInit();
        if (GameUpdater.Instance is { } updater)
            updater.OnFocus -= OnApplicationFocus;
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputReady, inputEventHandler_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputUIEventSystemReady, uiInputEventSystemHandler_);
    }

    public void Update(float deltaTime) => updateMouseLock();

    /// <summary>
    /// One source's hiding leaves the others' requests standing. The cursor itself changes only at
    /// the next updateMouseLock.
    /// </summary>
    public void SetMouseVisibleSource(EMouseLockSource source, bool isShow) => isShownFor_[(int)source] = isShow;

    public void SetMouseSpeed(float speed) => playerMousePointer_.SetMouseSpeed(speed);

    /// <summary>The pointer is over a part of a screen, pressed or not.</summary>
    public bool IsClickingUI() => !IsMouseLock && EventSystem.Current?.IsPointerOver() == true;

    /// <summary>
    /// The borders count as inside: at a width of 1920, X passes from 0 to 1920. This measures the
    /// system's cursor, not the pointer a gamepad moves.
    /// </summary>
    public bool CheckIsInGameView() =>
        Input.MousePosition is { X: >= 0, Y: >= 0 } position && position.X <= Screen.Width && position.Y <= Screen.Height;

    public void ResetCursor()
    {
        if (!GameContext.IsPlayInPCMode)
            return;
        Cursor.SetCursor(null, default);
        Cursor.Visible = true;
    }

    public void OnApplicationFocus(bool isFocus)
    {
        // The lock is set again at once, without waiting for Update; losing the focus changes
        // nothing here.
        if (isFocus)
            updateMouseLock();
    }

    /// <summary>
    /// Drops all requests when the input becomes ready, so whoever still needs the pointer must ask
    /// again.
    /// </summary>
    void onInputReady() => Array.Clear(isShownFor_);

    void onInputUIEventSystemReady()
    {
        playerMousePointer_.Init();
        updateMouseLock();
    }

    void updateMouseLock()
    {
        if (!GameContext.IsPlayInPCMode)
            return;
        var modes = ZInputMapModeMgr.Instance;
        // Taking photos with a gamepad obeys the TakePhoto flag alone: other sources cannot bring
        // the pointer up, and the input mode is left as it is.
        if (modes.InputMode == EInputMode.TakePhotoCommon && ZInputManager.Instance.InputDeviceType == EInputDeviceType.Joystick)
        {
            Show(isShownFor_[(int)EMouseLockSource.TakePhoto]);
        }
        else if (isShownFor_.Contains(true))
        {
            Show(true);
            // Only the default play mode gives way to UI; a special mode stays while the pointer
            // is shown.
            if (modes.InputMode == modes.GamePlayDefaultMode)
                modes.ChangeInputMode(EInputMode.UI, false);
        }
        // What began with a free pointer is not cut off.
        else if (IsMouseLock || !Input.GetMouseButton(0))
        {
            Show(false);
            // The way back, likewise only from UI, so that a mode set elsewhere is not
            // overwritten.
            if (modes.InputMode == EInputMode.UI)
                modes.ChangeInputMode(modes.GamePlayDefaultMode, false);
        }
    }

    void Show(bool on)
    {
        if (on)
            playerMousePointer_.ShowMousePoint();
        else
            playerMousePointer_.HideMousePoint();
    }
}
