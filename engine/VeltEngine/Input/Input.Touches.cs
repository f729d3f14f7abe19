/*
 * Keeps the list of fingers for the running frame. BeginFrame first calls BeginTouches, which ages
 * what the last frame left, and then feeds finger events to ApplyTouch in order. An ended touch
 * therefore stays visible for one frame and is removed at the start of the next.
 */
namespace VeltEngine;

public static partial class Input
{
    static readonly List<Touch> touches = [];

    public static int TouchCount => touches.Count;
    public static Touch GetTouch(int i) => touches[i];

    static void BeginTouches()
    {
        // Goes backwards so that RemoveAt shifts only entries already visited.
        for (var i = touches.Count - 1; i >= 0; i--)
        {
            var touch = touches[i];
            if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled)
            {
                touches.RemoveAt(i);
                continue;
            }
            touch.Phase = TouchPhase.Stationary;
            touch.DeltaPosition = default;
            touch.DeltaTime = Time.UnscaledDeltaTime;
            touches[i] = touch;
        }
    }

    static void ApplyTouch(in InputEvent e)
    {
        var position = new Vector2(e.X, e.Y);
        if (e.Kind == InputKind.FingerDown)
        {
            touches.Add(new Touch { FingerId = e.Code, TapCount = 1, Position = position, RawPosition = position, Phase = TouchPhase.Began });
            return;
        }
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            // A finger may lift and land again under the same id within a frame; skipping the
            // ended touch lets later events reach the new one.
            if (touch.FingerId != e.Code || touch.Phase is TouchPhase.Ended or TouchPhase.Canceled)
                continue;
            // Adds up over the frame: moves from 10 to 14 and on to 20 give 4 + 6 = 10.
            touch.DeltaPosition += position - touch.Position;
            touch.Position = touch.RawPosition = position;
            // A finger that came this frame keeps its first phase for the whole frame, unless it left again.
            touch.Phase = e.Kind switch
            {
                InputKind.FingerUp => TouchPhase.Ended,
                InputKind.FingerCancel => TouchPhase.Canceled,
                _ => touch.Phase == TouchPhase.Began ? TouchPhase.Began : TouchPhase.Moved,
            };
            touches[i] = touch;
            return;
        }
    }
}
