using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex;

/// <summary>Tells scripts when the player has done nothing for a while, and when he is back.</summary>
public sealed class ZInputDetector : VeltBehaviour
{
    public float inactivityDuration = 120;

    bool isDetecting, isInactive;
    float lastInputTime;
    ZVeltEvent? onInputDetected, onInactivityDetected;

    public ZVeltEvent OnInputDetected => onInputDetected ??= new();
    public ZVeltEvent OnInactivityDetected => onInactivityDetected ??= new();

    public void StartDetection(bool isDetect)
    {
        if (isDetect)
            lastInputTime = Time.Now;
        isDetecting = isDetect;
    }

    public void SetInactivityDuration(float duration) => inactivityDuration = MathF.Max(duration, 0);

    /// <inheritdoc cref="ZDragSwitchRect.AddListener"/>
    public void AddDetectedListener(LuaFunction? func, bool clear = true) => OnInputDetected.AddListener(func, clear);

    /// <inheritdoc cref="ZDragSwitchRect.AddListener"/>
    public void AddInactivityDetectedListener(LuaFunction? func, bool clear = true) => OnInactivityDetected.AddListener(func, clear);

    public void UnInit()
    {
        onInputDetected?.RemoveAllListeners();
        onInactivityDetected?.RemoveAllListeners();
    }

    protected override void Update()
    {
        if (!isDetecting)
            return;
        // A finger may rest; all else that the player does is an event, on gamepads too.
        if (Input.TouchCount > 0 || Input.Events.Count > 0)
        {
            lastInputTime = Time.Now;
            if (isInactive)
            {
                isInactive = false;
                onInputDetected?.Invoke();
            }
        }
        if (isInactive || Time.Now - lastInputTime < inactivityDuration)
            return;
        isInactive = true;
        onInactivityDetected?.Invoke();
    }
}
