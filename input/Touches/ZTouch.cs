using VeltEngine;
using VeltEngine.EventSystems;

namespace Orvex.ZInput;

/// <summary>A finger on the screen, or the pressed mouse in its place. Valid in the frame in which it was asked for.</summary>
public sealed class ZTouch
{
    const int LeftMouse = -1;

    bool? isOverUI_;

    /// <summary>It is the mouse.</summary>
    public bool IsFake { get; private set; }

    public Touch Touch { get; private set; }

    public int FingerId => Touch.FingerId;
    public TouchPhase Phase => Touch.Phase;
    public Vector2 Position => Touch.Position;
    public Vector2 RawPosition => Touch.RawPosition;
    public Vector2 DeltaPosition => Touch.DeltaPosition;
    public float DeltaTime => Touch.DeltaTime;
    public int TapCount => Touch.TapCount;

    /// <summary>Fingers stand for both buttons; the right one of the mouse makes no touch.</summary>
    public bool IsLeftTap => true;
    public bool IsRightTap => !IsFake;

    public bool IsOutOfScreen => Position.X < 0 || Position.X > Screen.Width || Position.Y < 0 || Position.Y > Screen.Height;

    /// <summary>Found out once a frame at most.</summary>
    public bool IsOverUI
    {
        get => isOverUI_ ??= EventSystem.Current?.IsPointerOver(IsFake ? LeftMouse : FingerId) == true;
        set => isOverUI_ = value;
    }

    internal void Set(in Touch touch, bool isFake) => (Touch, IsFake, isOverUI_) = (touch, isFake, null);
}
