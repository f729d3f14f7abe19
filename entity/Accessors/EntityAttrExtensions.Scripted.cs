/*
 * Sets what a model holds besides its own animation: a weapon id, a copied action mount, a
 * scripted move along a line and clips to preload. A scripted move is tracked by ElapsedTime,
 * where 0 or more means running; starting sets it to 0 and stopping sets it to the full Time. The
 * preload list belongs to the component, so both public setters hand it a list of its own.
 */
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

// What models carry and are moved by besides their own animation.
public static partial class EntityAttrExtensions
{
    /// <summary>The model's own choice again.</summary>
    public static void ReSetAttrModelWeaponId(this ZModel model) => model.SetAttrModelWeaponId(0);

    public static void SetAttrModelWeaponNone(this ZModel model) => model.SetAttrModelWeaponId(-1);

    public static void SetAttrModelActionMount(this ZModel model, ZModel srcModel)
    {
        if (model.PureComponents.Has<ModelActionMountComponent>())
            model.PureComponents.Get<ModelActionMountComponent>() = srcModel.PureComponents.Get<ModelActionMountComponent>();
    }

    public static bool GetAttrModelScriptAnimRunning(this ZModel model) =>
        model.PureComponents.Has<ModelAttrScriptAnimComponent>() && model.PureComponents.Get<ModelAttrScriptAnimComponent>().ElapsedTime >= 0;

    /// <summary>Moves the model along a line, seen from where it stands.</summary>
    public static void SetAttrModelScriptAnim(this ZModel model, Vector3 startPos, Vector3 endPos, float time, EaseKind curveEase, KeyframeCurve? curveManual)
    {
        if (!model.PureComponents.Has<ModelAttrScriptAnimComponent>())
            return;
        using var writer = model.PureComponents.Write<ModelAttrScriptAnimComponent>();
        ref var move = ref writer.Value;
        (move.StartPos, move.EndPos, move.Time, move.CurveEase, move.CurveManual, move.ElapsedTime) = (startPos, endPos, time, curveEase, curveManual, 0);
    }

    /// <summary>Lets the model jump to the end of the line.</summary>
    public static void SetAttrModelScriptAnimStop(this ZModel model)
    {
        // Keeps a model without a move from being given an elapsed time, which would make it count
        // as running.
        if (!model.GetAttrModelScriptAnimRunning())
            return;
        using var writer = model.PureComponents.Write<ModelAttrScriptAnimComponent>();
        writer.Value.ElapsedTime = writer.Value.Time;
    }

    public static void SetAttrModelPreloadClip(this ZModel model, string? clip)
    {
        var clips = string.IsNullOrEmpty(clip) ? null : ZList<string>.Rent(1);
        clips?.Add(clip!);
        SetPreloadClips(model, clips);
    }

    /// <summary>
    /// The clone leaves the caller's list with the caller, and it is made before the held list is
    /// returned to the pool. An empty list is stored as null.
    /// </summary>
    public static void SetAttrModelPreloadClips(this ZModel model, ZList<string>? clips) => SetPreloadClips(model, clips is { Count: > 0 } ? clips.Clone() : null);

    static void SetPreloadClips(ZModel model, ZList<string>? clips)
    {
        using var writer = model.PureComponents.Write<ModelAttrModelPreloadClipsComponent>();
        // The replaced list goes back to the pool first, as the assignment below drops the
        // component's reference to it.
        ZList<string>.Return(ref writer.Value.Value);
        writer.Value.Value = clips;
    }
}
