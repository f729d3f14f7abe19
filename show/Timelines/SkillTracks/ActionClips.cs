using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that carry what bodies, faces and weapons do.

public sealed class ActionTrack : TrackAssetEx<ActionBehaviour>;
public sealed class Action : PlayableAssetEx<ActionBehaviour>;

public sealed class VehicleActionTrack : TrackAssetEx<ActionBehaviour>;
public sealed class VehicleAction : PlayableAssetEx<ActionBehaviour>;

public sealed class DefendActionTrack : TrackAssetEx<ActionBehaviour>;
public sealed class DefendAction : PlayableAssetEx<ActionBehaviour>;

public sealed class ClassifyActionTrack : TrackAssetEx<RecordBehaviour<ActionData>>;
public sealed class ClassifyActionClip : PlayableAssetEx<RecordBehaviour<ActionData>>;

public sealed class WeaponActionTrack : TrackAssetEx<ActionBehaviour>;
public sealed class WeaponAction : PlayableAssetEx<ActionBehaviour>;

public sealed class ShowModelActionTrack : TrackAssetEx<ActionBehaviour>;
public sealed class ShowModelAction : PlayableAssetEx<ActionBehaviour>;

public sealed class FaceSeqTrack : TrackAssetEx<RecordBehaviour<FaceSeqData>>;
public sealed class FaceSeqClip : PlayableAssetEx<RecordBehaviour<FaceSeqData>>;

public sealed class ScriptAnimTrack : TrackAssetEx<RecordBehaviour<ScriptAnimData>>;
public sealed class ScriptAnimClip : PlayableAssetEx<RecordBehaviour<ScriptAnimData>>;

public sealed class FootFlagTrack : TrackAssetEx<RecordBehaviour<FootFlagData>>;
public sealed class FootFlagClip : PlayableAssetEx<RecordBehaviour<FootFlagData>>;

public sealed class OverrideAnimStateTrack : TrackAssetEx<RecordBehaviour<OverrideAnimStateData>>;
public sealed class OverrideAnimStateClip : PlayableAssetEx<RecordBehaviour<OverrideAnimStateData>>;

public sealed class WeaponCtrlTrack : TrackAssetEx<RecordBehaviour<WeaponControlData>>;
public sealed class WeaponCtrl : PlayableAssetEx<RecordBehaviour<WeaponControlData>>;

public sealed class BowstringCtrlTrack : TrackAssetEx<RecordBehaviour<BowstringData>>;
public sealed class BowstringCtrl : PlayableAssetEx<RecordBehaviour<BowstringData>>;

public sealed class GhostTrack : TrackAssetEx<RecordBehaviour<GhostData>>;
public sealed class GhostClip : PlayableAssetEx<RecordBehaviour<GhostData>>;

[Serializable]
public sealed class ActionBehaviour : RecordBehaviour<ActionData>
{
    public AnimationClip? action, hairAction;
    public MagicActionSampleData? sampleData;

    public override void Release()
    {
        (action, hairAction, sampleData) = (null, null, null);
        base.Release();
    }
}
