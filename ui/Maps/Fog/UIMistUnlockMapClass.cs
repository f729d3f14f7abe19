/*
 * Drives an animation on the map and cloud materials through shader floats. DoUnlockAnim sets the
 * values to 0 and raises playAnim; Update then adds to them frame by frame and, once the range has
 * reached 1, writes the end state, stops and calls PlayAnimCallBack. StopUnlockAnim only lowers
 * playAnim, so the materials keep their last values and the callback is not called.
 */
namespace Orvex.ZUi;

/// <summary>Lifts the fog of a region from the point where the player clicked, and dissolves the clouds when nothing is left hidden.</summary>
public sealed class UIMistUnlockMapClass : VeltBehaviour
{
    static readonly int unlockPointX = Shader.PropertyId("_UnlockPointX"), unlockPointY = Shader.PropertyId("_UnlockPointY"),
        unlockBeginRange = Shader.PropertyId("_UnlockBeginRange"), unlockOverRange = Shader.PropertyId("_UnlockOverRange"), dissolve = Shader.PropertyId("_DissolveValue");

    [SerializeField] Material? uiMapMaterial, uiCloudMaterial;
    [SerializeField] RectTransform? mapRectTransform;

    /// <summary>Parts of the whole in a second.</summary>
    [SerializeField] float animSpeed = 1, cloudAnimSpeed = 0.5f;

    float unlockRangeValue, dissolveValue;

    public bool playAnim, isAllUnlock;
    public Vector2 UnlockScreenPos;
    public Action? PlayAnimCallBack;

    public void DoUnlockAnim(Vector2 screenPos, bool isCompleteUnlock, Action? callback)
    {
        // Without a map material nothing starts, and the callback is neither kept nor called.
        if (!uiMapMaterial)
            return;
        (unlockRangeValue, dissolveValue, isAllUnlock) = (0, 0, isCompleteUnlock);
        SetValues(default);
        (PlayAnimCallBack, UnlockScreenPos, playAnim) = (callback, screenPos, true);
    }

    public void StopUnlockAnim() => playAnim = false;

    public void SetCloudUnlockState(bool isCompleteUnlock)
    {
        isAllUnlock = isCompleteUnlock;
        uiCloudMaterial?.SetFloat(dissolve, isCompleteUnlock ? 1 : 0);
    }

    /// <summary>The share of the rectangle, which lies around the middle of the screen; 0 outside.</summary>
    public Vector2 GetClickPointUV(Vector2 screenPosition, RectTransform rectT)
    {
        var size = new Vector2(rectT.Rect.Width * rectT.LocalScale.X, rectT.Rect.Height * rectT.LocalScale.Y);
        // A screen of 1920 by 1080 and a rectangle of 1000 by 500 at local 0, 0 give the corner
        // 460, 290; a click at 960, 540 lies 500, 250 from it, which makes 0.5, 0.5.
        var corner = new Vector2(rectT.LocalPosition.X + (Screen.Width - size.X) / 2, rectT.LocalPosition.Y + (Screen.Height - size.Y) / 2);
        var at = screenPosition - corner;
        // Points right on the edge count as outside.
        return at.X > 0 && at.X < size.X && at.Y > 0 && at.Y < size.Y ? new(at.X / size.X, at.Y / size.Y) : default;
    }

    protected override void Update()
    {
        if (!uiMapMaterial || !playAnim)
            return;
        dissolveValue = isAllUnlock ? Math.Min(dissolveValue + Time.DeltaTime * cloudAnimSpeed, 1) : 0;
        // The last step may pass 1; the frame after it sets exactly 1 and finishes.
        if (unlockRangeValue < 1)
        {
            unlockRangeValue += Time.DeltaTime * animSpeed;
            // Worked out anew in each frame, so the point stays right when the map is moved.
            SetValues(mapRectTransform is { } map ? GetClickPointUV(UnlockScreenPos, map) : default);
            return;
        }
        unlockRangeValue = 1;
        SetValues(default);
        // Lowered before the callback, which may itself start the next animation with
        // DoUnlockAnim.
        playAnim = false;
        PlayAnimCallBack?.Invoke();
    }

    void SetValues(Vector2 point)
    {
        SetValues(uiMapMaterial, point);
        SetValues(uiCloudMaterial, point);
        uiCloudMaterial?.SetFloat(dissolve, dissolveValue);
    }

    void SetValues(Material? material, Vector2 point)
    {
        if (!material)
            return;
        material!.SetFloat(unlockPointX, point.X);
        material.SetFloat(unlockPointY, point.Y);
        material.SetFloat(unlockBeginRange, unlockRangeValue);
        material.SetFloat(unlockOverRange, unlockRangeValue);
    }
}
