using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

// Clips that move bodies and what they carry. In the game the records are played without a timeline; here they pose the actors of a preview.

public sealed class ActionTrack : TrackAssetEx<ActionBehaviour>;
public sealed class Action : PlayableAssetEx<ActionBehaviour>;

public sealed class VehicleActionTrack : TrackAssetEx<VehicleActionBehaviour>;
public sealed class VehicleAction : PlayableAssetEx<VehicleActionBehaviour>;

public sealed class DefendActionTrack : TrackAssetEx<DefendActionBehaviour>;
public sealed class DefendAction : PlayableAssetEx<DefendActionBehaviour>;

public sealed class ClassifyActionTrack : TrackAssetEx<ClassifyActionBehaviour>;
public sealed class ClassifyActionClip : PlayableAssetEx<ClassifyActionBehaviour>;

public sealed class WeaponActionTrack : TrackAssetEx<WeaponActionBehaviour>;
public sealed class WeaponAction : PlayableAssetEx<WeaponActionBehaviour>;

public sealed class ShowModelActionTrack : TrackAssetEx<ShowModelActionBehaviour>;
public sealed class ShowModelAction : PlayableAssetEx<ShowModelActionBehaviour>;

public sealed class ScriptAnimTrack : TrackAssetEx<ScriptAnimBehaviour>;
public sealed class ScriptAnimClip : PlayableAssetEx<ScriptAnimBehaviour>;

public sealed class FootFlagTrack : TrackAssetEx<RecordBehaviour<FootFlagData>>;
public sealed class FootFlagClip : PlayableAssetEx<RecordBehaviour<FootFlagData>>;

public sealed class OverrideAnimStateTrack : TrackAssetEx<RecordBehaviour<OverrideAnimStateData>>;
public sealed class OverrideAnimStateClip : PlayableAssetEx<RecordBehaviour<OverrideAnimStateData>>;

[Serializable]
public class ActionBehaviour : LastingBehaviour<ActionData>
{
    const float LeastPart = 0.001f;
    const string EventTrackName = "事件轨道";

    /// <summary>Seconds of a new event.</summary>
    const double EventDuration = 0.1;

    ActionChange? change;

    public AnimationClip? action, hairAction;

    /// <summary>The clip is named by a short name, which only the game can follow.</summary>
    public bool isShortName;

    /// <summary>Where events of the clip are marked.</summary>
    public EventTrack? eventTrack;

    public MagicActionSampleData? sampleData;

    /// <summary>Those who make the timeline may not move the body.</summary>
    public bool lockTrans;

    /// <summary>From when on the clip goes how fast; before the first it goes as it was made.</summary>
    public List<TimeSpeedPair> timeSpeedPairs = [];
    public bool hasTimeSpeed;

    private protected virtual EModelBelongFlags Owner => 0;

    protected sealed override bool RunInGame() => false;

    private protected sealed override void Show(ActionData data, float progress)
    {
        if (isShortName || action is null || !action)
            return;
        change ??= new() { modelBelongFlags = Owner };
        (change.progress, change.clip, change.hairClip, change.hasHairAction) = (progress, action, hairAction, data.Share.hasHairAction);
        change.simpleTime = hasTimeSpeed ? ConvertNewTimeToOldTime((float)CurTime) : progress * action.Length;
        Preview.MessageInvoke(change);
    }

    /// <summary>Makes the clip as long as its animation takes at a speed.</summary>
    public void AdjustTime(float scale)
    {
        if (scale != 0)
            Fit(action, scale);
    }

    /// <summary>Makes a track for events, unless there is one.</summary>
    /// <param name="asset">null for the clip's own timeline</param>
    public void AddEvent(TimelineAsset? asset)
    {
        if (!eventTrack && (asset ? asset : Timeline) is { } timeline)
            timeline.Tracks.Add(eventTrack = new() { Name = EventTrackName });
    }

    /// <summary>Marks an event at the present moment.</summary>
    public void AddClip()
    {
        if (eventTrack && clip != null)
            eventTrack!.Clips.Add(new() { Asset = new EventTrigger(), Start = clip.Start + clip.Duration * progress, Duration = EventDuration });
    }

    /// <returns>how many seconds the animation takes at its speeds; its own length if it would never end</returns>
    public float CalculateVariableSpeedLength()
    {
        if (action is null || !action)
            return 0;
        var (length, speed, passed) = (0f, 1f, 0f);
        foreach (var next in timeSpeedPairs)
            (length, speed, passed) = (length + (next.time - passed) / speed, next.speed, next.time);
        length += (action.Length - passed) / speed;
        return float.IsFinite(length) ? length : action.Length;
    }

    public override void Release()
    {
        base.Release();
        (action, hairAction, eventTrack, sampleData) = (null, null, null, null);
    }

    /// <returns>how far the animation is after so many seconds of the clip</returns>
    public float ConvertNewTimeToOldTime(float newTime)
    {
        if (action is null || timeSpeedPairs.Count == 0)
            return newTime;
        var (begin, speed, passed) = (0f, 1f, 0f);
        foreach (var next in timeSpeedPairs)
        {
            var part = Length(next.time - passed, speed);
            if (newTime <= begin + part)
                return passed + (next.time - passed) * (newTime - begin) / part;
            (begin, speed, passed) = (begin + part, next.speed, next.time);
        }
        var rest = action.Length - passed;
        return passed + rest * (newTime - begin) / Length(rest, speed);

        static float Length(float part, float speed) => part > 0 ? MathF.Max(part / speed, LeastPart) : LeastPart;
    }

    [Serializable]
    public struct TimeSpeedPair
    {
        /// <summary>Seconds of the animation.</summary>
        public float time;
        public float speed;
    }
}

[Serializable]
public sealed class VehicleActionBehaviour : ActionBehaviour
{
    private protected override EModelBelongFlags Owner => EModelBelongFlags.ERideModel;
}

/// <summary>Poses one thing, from its clip's first moment to its last.</summary>
[Serializable]
public abstract class PoseBehaviour<TChange> : LastingBehaviour<ActionData> where TChange : PoseChange, new()
{
    TChange? change;

    public AnimationClip? action;

    private protected virtual float Moment(float progress) => progress;

    private protected abstract void Tell(TChange change);

    private protected sealed override void Show(ActionData data, float progress)
    {
        change ??= new();
        (change.progress, change.clip) = (Moment(progress), action);
        Tell(change);
    }

    public override void Release()
    {
        base.Release();
        action = null;
    }
}

[Serializable]
public sealed class DefendActionBehaviour : PoseBehaviour<HurtAction>
{
    private protected override void Begin()
    {
        if (data != null)
            Preview.MessageInvoke(new HurtActionStart { progress = progress });
    }

    private protected override void Tell(HurtAction change) => Preview.MessageInvoke(change);
}

[Serializable]
public sealed class ClassifyActionBehaviour : RecordBehaviour<ActionData>;

/// <summary>Clips of things are over a little early, so that their last pose is seen.</summary>
[Serializable]
public abstract class ThingBehaviour<TChange> : PoseBehaviour<TChange> where TChange : TurnablePoseChange, new()
{
    const float Over = 0.95f;

    /// <summary>Makes the clip as long as its animation.</summary>
    public void AdjustTime() => Fit(action);

    private protected sealed override float Moment(float progress) => progress > Over ? 1 : progress;
}

[Serializable]
public sealed class WeaponActionBehaviour : ThingBehaviour<WeaponActionChange>
{
    public bool isMainWeapon = true;

    private protected override void Tell(WeaponActionChange change) => Preview.MessageInvoke(change);

    public override void Release()
    {
        base.Release();
        isMainWeapon = true;
    }
}

[Serializable]
public sealed class ShowModelActionBehaviour : ThingBehaviour<ShowModelActionChange>
{
    private protected override void Tell(ShowModelActionChange change) => Preview.MessageInvoke(change);
}

/// <summary>Moves the whole body from one place to another.</summary>
[Serializable]
public sealed class ScriptAnimBehaviour : LastingBehaviour<ScriptAnimData>
{
    const string RootName = "Root_J";

    private protected override void Show(ScriptAnimData data, float progress)
    {
        if (Preview.Attacker is { } actor && actor && actor.Transform.Find(RootName) is { } root)
            root.LocalPosition = ZScriptAnimUtil.SampleAnim(data.Share.StartPos, data.Share.EndPos, progress, data.Share.CurveEase, data.Share.CurveManual);
    }
}
