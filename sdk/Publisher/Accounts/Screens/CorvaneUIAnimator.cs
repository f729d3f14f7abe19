using VeltEngine;

namespace COM.Corvane.PC;

/// <summary>Lets dialogs come and go, and tells when they have.</summary>
public sealed class CorvaneUIAnimator : VeltBehaviour
{
    const float RestSeconds = 0.1f;

    public void DoEnterAnimation(CorvaneUIElement? pause, CorvaneUIElement? enter, Action? onAnimationEnd) =>
        BlockForSecond(MathF.Max(pause?.DoPauseAnimation() ?? 0, enter?.DoEnterAnimation() ?? 0) + RestSeconds, onAnimationEnd);

    public void DoExitAnimation(CorvaneUIElement? exit, CorvaneUIElement? resume, Action? onAnimationEnd) =>
        BlockForSecond(MathF.Max(exit?.DoExitAnimation() ?? 0, resume?.DoResumeAnimation() ?? 0) + RestSeconds, onAnimationEnd);

    public void BlockForSecond(float duration, Action? callback)
    {
        if (duration > 0)
            CorvaneRequest.Delay(duration, callback);
        else
            callback?.Invoke();
    }
}
