/*
 * Changes the speed of the scene and draws speed lines. SlowMotionMixer blends its clips into the
 * speed of the graph's root, and SpeedEffectMixer sums its clips into one screen effect for
 * CameraManager. ScreenSpeedLineTrack loads an object in AsyncBind, which its clips then show,
 * paint and keep in front of the camera. The tracks carry what the clips need from outside, namely
 * the skip flag and the loaded object.
 */
using System.Globalization;
using DAraz;
using Magic;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;
using ZResource;

namespace Cutscene;

// Clips that let the whole scene run slower or faster, and show how fast it is.

public sealed class SlowMotionTrack : TrackAssetEx<SlowMotionMixer, SlowMotionBehaviour>
{
    /// <summary>Until no clip runs any more.</summary>
    [NonSerialized] public bool SkipCurrentClip;

    /// <summary>
    /// Takes effect at the next frame the mixer processes while the root is not paused.
    /// </summary>
    public void SkipSlowMotion() => SkipCurrentClip = true;
}

public sealed class SlowMotion : PlayableAssetEx<SlowMotionBehaviour>
{
    public override ClipCaps Caps => ClipCaps.Blending;

    /// <summary>
    /// The invariant culture keeps the decimal point the same on every machine, as in 0.5倍速.
    /// </summary>
    protected override void OnSetupClip(TimelineClip clip) => clip.DisplayName = string.Create(CultureInfo.InvariantCulture, $"{behaviour?.Data.Speed}倍速");
}

[Serializable]
public sealed class SlowMotionBehaviour : PlayableBehaviourEx
{
    public SlowMotionData Data = new();
}

[Serializable]
public sealed class SlowMotionMixer : PlayableBehaviourEx
{
    /// <summary>At none at all, nothing would ever end it.</summary>
    const double Slowest = 0.01;

    /// <summary>
    /// Writes to the same root speed that CutsceneVoiceBehaviour sets to 0 to hold the story. A
    /// speed of 0 is therefore left alone, or a held story would run on.
    /// </summary>
    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        var root = p.Graph.Root(0);
        // Somebody has paused.
        if (root.Speed == 0)
            return;
        // Starts from normal speed and adds each clip's weighted distance from 1, so missing
        // weight counts as normal speed. A clip of 0.2 at weight 0.5 gives 1 + 0.5 * (0.2 - 1) =
        // 0.6.
        var (speed, isSeen) = (1d, false);
        for (var i = 0; i < p.InputCount; i++)
            if (p.InputWeight(i) is > 0 and var weight && p.Input(i).Behaviour<SlowMotionBehaviour>() is { } clip)
                (speed, isSeen) = (speed + weight * (clip.Data.Speed - 1), true);
        // A skip forces speed 1 and lasts while any clip has weight; the first frame without one
        // clears the flag. Clips that touch or overlap are thus skipped together, and one after a
        // gap slows again.
        if (track is SlowMotionTrack { SkipCurrentClip: true } own)
            (speed, own.SkipCurrentClip) = (1, isSeen);
        // The next frame would take 0 for a pause and return before it could raise the speed
        // again.
        speed = Math.Max(speed, Slowest);
        if (root.Speed != speed)
            root.Speed = speed;
    }
}

public sealed class SpeedEffectTrack : TrackAssetEx<SpeedEffectMixer, SpeedEffectBehaviour>;

public sealed class SpeedEffect : PlayableAssetEx<SpeedEffectBehaviour>
{
    public override ClipCaps Caps => ClipCaps.Blending;
}

[Serializable]
public sealed class SpeedEffectBehaviour : PlayableBehaviourEx
{
    public SpeedEffectData Data = new();
}

/// <summary>Draws lines from the middle of the screen.</summary>
[Serializable]
public sealed class SpeedEffectMixer : PlayableBehaviourEx
{
    bool isOn;

    protected override void OnPlayableCreateCallback(Playable p) => isOn = false;

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        // Intensity starts at 1, colour and direction at zero. A clip of intensity 2 at weight 0.5
        // gives 1 + 2 * 0.5 = 2.
        var (intensity, color, way, isSeen) = (1f, default(Color), default(Vector2), false);
        for (var i = 0; i < p.InputCount; i++)
            if (p.InputWeight(i) is > 0 and var weight && p.Input(i).Behaviour<SpeedEffectBehaviour>() is { Data: var data })
                (intensity, color, way, isSeen) = (intensity + data.Intensity * weight, color + data.EffectColor * weight, way + data.EffectDir * weight, true);
        if (isSeen)
            CameraManager.Instance.UpdateScreenEffect(true, intensity, 1, way, color, ScreenEffectType.SpeedLine);
        else if (isOn)
            End();
        // Keeps what this frame saw, so that the effect is switched off once, in the first frame
        // without a clip.
        isOn = isSeen;
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        // The lines may still be on when the mixer pauses, with no later frame to switch them off.
        if (isOn)
            End();
        isOn = false;
    }

    static void End() => CameraManager.Instance.UpdateScreenEffect(false, 0, 0, default, default, ScreenEffectType.SpeedLine);
}

public sealed class ScreenSpeedLineTrack : TrackAssetEx<ScreenSpeedLineBehaviour>, ICutsceneVolumeBindable
{
    const string Address = "effect/common_new/screen/p_fx_cut_screen_speed_line";

    [NonSerialized] public Scenode? Scenode;

    /// <summary>
    /// If loading gives nothing, Scenode stays null and the clips do nothing.
    /// </summary>
    public async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        if (await ZResLoader.Instance.CreateInstanceAsync(Address, cancelSource.CreateToken()) is not { } lines)
            return;
        // Hidden until a clip starts and turns it on.
        lines.SetActive(false);
        handler.TempGoListAdd(lines);
        Scenode = lines;
    }

    /// <summary>
    /// Drops the reference without destroying the object, which was entered in the handler's list.
    /// </summary>
    public void UnBind() => Scenode = null;
}

public sealed class ScreenSpeedLinePlayable : PlayableAssetEx<ScreenSpeedLineBehaviour>;

/// <summary>Holds a picture of lines before the camera.</summary>
[Serializable]
public sealed class ScreenSpeedLineBehaviour : PlayableBehaviourEx
{
    const float Ahead = 10;

    static readonly int color = Shader.PropertyId("_MainColor"), dissolve = Shader.PropertyId("_DissolveValue");
    static readonly int[] turned = [Shader.PropertyId("_MainTexTransform"), Shader.PropertyId("_MaskTexTransform"), Shader.PropertyId("_DissolveTexTransform")];

    public Color Color = Color.White;

    /// <summary>In degrees.</summary>
    public float Rotation;
    /// <summary>From whole to gone.</summary>
    public float DissolutionValue;

    readonly List<Renderer> renderers = [];
    Scenode? lines;

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        lines = (track as ScreenSpeedLineTrack)?.Scenode;
        renderers.Clear();
        if (lines is not { } go || !go)
            return;
        // Must come before the search: false leaves inactive objects out, and the loaded object
        // has been inactive until now.
        go.SetActive(true);
        go.GetComponentsInChildren(false, renderers);
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (lines is not { } go || !go)
            return;
        // Painted anew each frame, so values that change during the clip are seen.
        foreach (var renderer in renderers)
            Paint(renderer);
        // Position alone follows the camera; the rotation is not touched here. Without a main
        // camera the object stays where it is.
        if (Camera.Main is { } camera && camera)
            go.Transform.Position = camera.Transform.Position + camera.Transform.Forward * Ahead;
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (lines is { } go && go)
            go.SetActive(false);
        lines = null;
    }

    /// <summary>
    /// Writes to a rented property block instead of the material, which other renderers may share.
    /// The first two numbers of each transform are kept from the material and the last two become
    /// sine and cosine: 90 degrees gives (x, y, 1, 0). Transforms the material lacks are passed
    /// over.
    /// </summary>
    void Paint(Renderer renderer)
    {
        var (block, angle) = (ZMaterialPropertyBlock.Rent(), Rotation * Mathf.Deg2Rad);
        block.Mpb.SetColor(color, Color);
        block.Mpb.SetFloat(dissolve, DissolutionValue);
        if (renderer.SharedMaterial is { } material && material)
            foreach (var id in turned)
                if (material.Has(id) && material.GetVector(id) is var size)
                    block.Mpb.SetVector(id, new(size.X, size.Y, MathF.Sin(angle), MathF.Cos(angle)));
        renderer.SetPropertyBlock(block.Mpb);
        ZMaterialPropertyBlock.Return(ref block!);
    }
}
