using DAraz.Interface;

namespace Orvex.ZInput;

/// <summary>What points at the screens. Buttons are 0 left, 1 right, 2 middle.</summary>
public interface IPlayerMousePointer : ILifecycle
{
    void ShowMousePoint();
    void HideMousePoint();
    bool GetMouseButtonDown(int button);
    bool GetMouseButtonUp(int button);
    bool GetMouseButton(int button);

    /// <summary>In pixels.</summary>
    Vector2 mousePosition { get; }

    Vector2 mouseScrollDelta { get; }
    void SetMouseSpeed(float speed);
}
