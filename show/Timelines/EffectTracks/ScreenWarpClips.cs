/*
 * Animates the warp shader of a renderer: how strong it bends, and how its noise and mask maps
 * move. The assets hold a behaviour as WarpParms and pass it on as their template;
 * QJXPlayableBehaviour finds the renderer and calls OnUpdate with a block that already holds the
 * renderer's values. One kind moves the maps, one sets the strength, and one inherits the movement
 * and adds the strength.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips for what bends the picture behind it.

public sealed class QJXEffect_ScreenWarp_RenderTrack : TrackAsset;

public abstract class QJXEffect_ScreenWarp_RenderBaseTimeAsset<T> : QJXPlayableAsset<T> where T : QJXPlayableBehaviour, new()
{
    public T WarpParms = new();

    private protected override T Template => WarpParms;
}

[Serializable]
public abstract class QJXEffect_ScreenWarp_BaseTimeBehaviour : QJXPlayableBehaviour
{
    private protected static readonly int NoiseMap_ST = Shader.PropertyId("_NoiseMap_ST"), MaskMap_ST = Shader.PropertyId("_MaskMap_ST");
    static readonly int warpIntensity = Shader.PropertyId("_WarpIntensity");

    private protected static KeyframeCurve Straight => KeyframeCurve.Linear(0, 0, 1, 1);

    private protected void MapMove(int map, float currentTime, float delayTime, Vector2 uvSpeed, KeyframeCurve? curveX, KeyframeCurve? curveY, bool useOnce, MaterialPropertyBlock block)
    {
        // With useOnce the curves alone give the offset, and delay and speed do not count.
        // Otherwise the curves are ignored and the offset grows evenly: with delay 1 and speed
        // (0.5, 0), time 3 gives (1, 0), and times up to 1 give zero.
        var offset = useOnce ? new(ClipCurves.CurveOperation(currentTime, curveX), ClipCurves.CurveOperation(currentTime, curveY)) : Math.Max(currentTime - delayTime, 0) * uvSpeed;
        // X and Y are kept from the shared material, or are 1 where it lacks the map. Z and W are
        // replaced, so the material's own offset does not add to the movement.
        var whole = Shared(map);
        block.SetVector(map, new(whole.X, whole.Y, offset.X, offset.Y));
    }

    private protected static void WarpIntensityChange(float currentTime, KeyframeCurve? curve, MaterialPropertyBlock block) => block.SetFloat(warpIntensity, ClipCurves.DisTimeIndex(currentTime, curve));
}

public sealed class QJXEffect_ScreenWarp_RenderNoiseMoveTimeAsset : QJXEffect_ScreenWarp_RenderBaseTimeAsset<QJXEffect_ScreenWarp_RenderNoiseMoveTimeBehaviour>;

/// <summary>
/// Not sealed, because the kind that also changes the strength builds on it.
/// </summary>
[Serializable]
public class QJXEffect_ScreenWarp_RenderNoiseMoveTimeBehaviour : QJXEffect_ScreenWarp_BaseTimeBehaviour
{
    public bool useWarpMove, warpMoveUseOnce;
    public float warpMoveDelayTime;
    public Vector2 warpMoveSpeed;
    public KeyframeCurve mainTexSpeedCurve01 = Straight, mainTexSpeedCurve02 = Straight;

    public bool useMaskMapMove, maskUseOnce;
    public float maskDelayTime;
    public Vector2 maskMoveSpeed;
    public KeyframeCurve maskSpeedCurve01 = Straight, maskSpeedCurve02 = Straight;

    private protected override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block)
    {
        // Each map has its own switch; one that is off is not written and keeps what the block
        // held.
        if (useWarpMove)
            MapMove(NoiseMap_ST, currentTime, warpMoveDelayTime, warpMoveSpeed, mainTexSpeedCurve01, mainTexSpeedCurve02, warpMoveUseOnce, block);
        if (useMaskMapMove)
            MapMove(MaskMap_ST, currentTime, maskDelayTime, maskMoveSpeed, maskSpeedCurve01, maskSpeedCurve02, maskUseOnce, block);
    }
}

public sealed class QJXEffect_ScreenWarp_RenderWarpAllChanalTimeAsset : QJXEffect_ScreenWarp_RenderBaseTimeAsset<QJXEffect_ScreenWarp_RenderWarpAllChanalTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_ScreenWarp_RenderWarpAllChanalTimeBehaviour : QJXEffect_ScreenWarp_RenderNoiseMoveTimeBehaviour
{
    public bool UseWarpIntensity;
    public KeyframeCurve WarpIntensity = Straight;

    private protected override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block)
    {
        if (UseWarpIntensity)
            WarpIntensityChange(currentTime, WarpIntensity, block);
        // The maps move only through this call. The strength is a property of its own, so the
        // order of the two does not matter.
        base.OnUpdate(currentTime, duration, block);
    }
}

public sealed class QJXEffect_ScreenWarp_RenderWarpIntensityTimeAsset : QJXEffect_ScreenWarp_RenderBaseTimeAsset<QJXEffect_ScreenWarp_RenderWarpIntensityTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_ScreenWarp_RenderWarpIntensityTimeBehaviour : QJXEffect_ScreenWarp_BaseTimeBehaviour
{
    public KeyframeCurve WarpIntensity = Straight;

    /// <summary>
    /// This kind has no switch: the strength is written on each update.
    /// </summary>
    private protected override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block) => WarpIntensityChange(currentTime, WarpIntensity, block);
}
