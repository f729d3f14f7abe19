using VeltEngine;
using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <summary>Something on the stage that scripts move. Each new move of a kind takes over from the last, wherever it has got to.</summary>
public abstract class ZUnrealSceneMoving : VeltBehaviour
{
    Tween? position, scale, rotation;

    public void SetTransLocalPosAnim(Vector3 value, float duration) =>
        Take(ref position, Tweens.To(() => Transform.LocalPosition, place => Transform.LocalPosition = place, value, duration));

    public void SetTransLocalScaleAnim(Vector3 value, float duration) => Take(ref scale, Tweens.To(() => Transform.LocalScale, SetScale, value, duration));

    /// <param name="value">angles; it may turn round more than once</param>
    public void SetTransRotAnim(Vector3 value, float duration) =>
        Take(ref rotation, Tweens.Rotate(() => Transform.LocalRotation, turn => Transform.LocalRotation = turn, value, duration));

    protected virtual void OnScaleChange() { }

    private protected void SetScale(Vector3 value)
    {
        Transform.LocalScale = value;
        OnScaleChange();
    }

    internal void StopMoving()
    {
        position?.Kill();
        scale?.Kill();
        rotation?.Kill();
        (position, scale, rotation) = (null, null, null);
        OnStopMoving();
    }

    private protected virtual void OnStopMoving() { }

    private protected static void Take(ref Tween? channel, Tween next)
    {
        channel?.Kill();
        channel = next;
    }

    protected override void OnDestroy() => StopMoving();
}
