/*
 * Shows the seconds left until an end time and calls back when it has passed. Starting writes the
 * text at once; then Update asks for the server's time each frame, but text and image change only
 * with the whole second. An end of 0 stands for no countdown, which is how stopping and finishing
 * make Update idle.
 */
using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>Counts whole seconds down to a time of the server.</summary>
public sealed class ZCountDownSdftText : VeltBehaviour
{
    const int Second = 1000;

    public ZSdftText? Text;

    /// <summary>Drains meanwhile.</summary>
    public ZSlicedFilledImage? SlicedImage;

    long startTimeStamp, endTimeStamp, shown = -1;
    string finishContent = "";
    Func<long, string>? second2ContentFunc;
    Action? onCountDownFinished_;

    /// <param name="startTimeStamp">in seconds, like the end</param>
    /// <param name="second2ContentFunc">Makes the text of the seconds that are left.</param>
    public void StartCountDownTime(long startTimeStamp, long endTimeStamp, string finishContent, Func<long, string>? second2ContentFunc, Action? onCountDownFinished)
    {
        (this.startTimeStamp, this.endTimeStamp, this.finishContent, shown) = (startTimeStamp, endTimeStamp, finishContent, -1);
        (this.second2ContentFunc, onCountDownFinished_) = (second2ContentFunc, onCountDownFinished);
        // If the end has already passed, this finishes and calls back before the start returns.
        SetTime();
    }

    /// <summary>
    /// Takes milliseconds and drops fractions of a second, so an end of 10900 becomes 10.
    /// </summary>
    public void StartMSCountDownTime(long startTimeStamp, long endTimeStamp, string finishContent, Func<long, string>? second2ContentFunc, Action? onCountDownFinished) =>
        StartCountDownTime(startTimeStamp / Second, endTimeStamp / Second, finishContent, second2ContentFunc, onCountDownFinished);

    /// <summary>The text stays.</summary>
    public void StopCountDownTime() => (startTimeStamp, endTimeStamp) = (0, 0);

    protected override void Update()
    {
        if (endTimeStamp != 0)
            SetTime();
    }

    void SetTime()
    {
        if (!Text)
            return;
        var left = endTimeStamp - ZServerTime.Instance.GetServerTime() / Second;
        // Zero is still shown for a whole second: with an end of 100, the finish comes when the
        // server reaches 101.
        if (left < 0)
        {
            // Cleared before the callback, which may start the next countdown; clearing it
            // afterwards would stop that one.
            endTimeStamp = 0;
            Text!.text = finishContent;
            onCountDownFinished_?.Invoke();
            return;
        }
        // A start resets shown to -1, which can't be equal here, so the first text is always
        // written.
        if (left == shown)
            return;
        shown = left;
        Text!.text = second2ContentFunc?.Invoke(left) ?? left.ToString();
        // The cast avoids whole-number division: 5 of 10 seconds give 0.5. Equal start and end
        // would divide by zero.
        if (SlicedImage)
            SlicedImage!.FillAmount = endTimeStamp == startTimeStamp ? 0 : (float)left / (endTimeStamp - startTimeStamp);
    }
}
