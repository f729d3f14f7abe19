using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex;

/// <summary>Tells scripts when the player has done nothing for a while, and when he is back.</summary>
public sealed class ZInputDetector : VeltBehaviour
{
    const float SmallestMove = 9.99999944e-11f;
    const int MouseButtons = 3;

    public float inactivityDuration = 120;

    bool isDetecting, isInactive;
    Vector2 lastMousePosition;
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

    protected override void Start() => lastMousePosition = Input.MousePosition;

    protected override void Update()
    {
        if (!isDetecting)
            return;
        if (Input.TouchCount > 0 || CheckForPcInput())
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

    bool CheckForPcInput()
    {
        var isMoved = (Input.MousePosition - lastMousePosition).SquaredLength >= SmallestMove;
        lastMousePosition = Input.MousePosition;
        var isPressed = Input.AnyKeyDown;
        for (var i = 0; i < MouseButtons; i++)
            isPressed |= Input.GetMouseButtonDown(i);
        return isMoved || isPressed;
    }
}
