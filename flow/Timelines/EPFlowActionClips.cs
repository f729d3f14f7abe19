/*
 * Declares the clips that stand for flow actions on a timeline, all of them sharing
 * ActionClipBehaviour, which adds nothing of its own. What sets most kinds apart is their type and
 * the FlowAction name on it, which ties a clip type to a kind of action. The base clip and the
 * time block also choose a background colour from their state, so faults show on the timeline.
 */
using System.ComponentModel;
using VeltEngine;
using VeltEngine.Timeline;

namespace Weftwright.Timeline;

/// <summary>An action of a flow, where it lies on a timeline.</summary>
[FlowAction("EPFlowActionTimeline"), DisplayName("ActionClip")]
public class EPFlowActionClip : BaseTrackClip<ActionClipBehaviour>
{
    /// <summary>
    /// Replaces the Blending of BaseTrackClip for all action clips here, since none of the
    /// subclasses overrides it again.
    /// </summary>
    public override ClipCaps InitCaps() => ClipCaps.None;

    /// <summary>Clear for one without faults.</summary>
    public virtual Color GetBackGroundColor() => bValid ? default : new(1, 0, 0, 1);
}

/// <summary>Stands for a stretch that has a name.</summary>
[FlowAction("EPFlowActionTimeBlock"), DisplayName("Common/Timeline Block")]
public sealed class EPFlowActionTimeBlockClip : EPFlowActionClip
{
    /// <summary>The name of the block that it belongs to.</summary>
    [DisplayOnlyOnInspectorUI] public string BindClipName = "";

    /// <summary>
    /// When false it outweighs BindClipName in the choice of colour.
    /// </summary>
    [DisplayOnlyOnInspectorUI] public bool SyncSuccess = true;

    /// <summary>
    /// A failed sync gives half transparent red, whatever the name. Otherwise the clip is yellow:
    /// opaque with an empty BindClipName, at alpha 0.5 once it has one, say "intro". The base's
    /// bValid plays no part here.
    /// </summary>
    public override Color GetBackGroundColor() =>
        SyncSuccess ? TimelineBlockClip.Yellow with { A = string.IsNullOrEmpty(BindClipName) ? 1 : 0.5f } : new(1, 0, 0, 0.5f);
}

/// <summary>
/// This kind and those after it inherit all behaviour from EPFlowActionClip. FlowActionAttribute is
/// declared with Inherited = false, so each class has to carry its own name; a subclass without one
/// does not fall back to the base's.
/// </summary>
[FlowAction("EPFlowActionBroadcastEvent"), DisplayName("Common/BroadcastEvent")] public sealed class EPFlowActionBroadcastEventClip : EPFlowActionClip;
[FlowAction("EPFlowActionClientLevelEvent"), DisplayName("Common/Client Level Event")] public sealed class EPFlowActionClientLevelEventClip : EPFlowActionClip;
[FlowAction("EPFlowActionControlCamera"), DisplayName("Common/ControlCamera")] public sealed class EPFlowActionControlCameraClip : EPFlowActionClip;
[FlowAction("EPFlowActionIntOperator"), DisplayName("Variable/Int")] public sealed class EPFlowActionIntOperatorClip : EPFlowActionClip;
[FlowAction("EPFlowActionLog"), DisplayName("Common/Log")] public sealed class EPFlowActionLogClip : EPFlowActionClip;
[FlowAction("EPFlowActionLuaFunction"), DisplayName("Common/Lua Function")] public sealed class EPFlowActionLuaFunctionClip : EPFlowActionClip;
[FlowAction("EPFlowActionMuteTracks"), DisplayName("Common/Mute Tracks")] public sealed class EPFlowActionMuteTracksClip : EPFlowActionClip;
[FlowAction("EPFlowActionOpenFunction"), DisplayName("Common/OpenFunction")] public sealed class EPFlowActionOpenFunctionClip : EPFlowActionClip;
[FlowAction("EPFlowActionServerLevelEvent"), DisplayName("Common/Server Level Event")] public sealed class EPFlowActionServerLevelEventClip : EPFlowActionClip;
[FlowAction("EPFlowActionTimelineScale"), DisplayName("Common/Timeline Scale")] public sealed class EPFlowActionTimelineScaleClip : EPFlowActionClip;
[FlowAction("EPFlowActionTriggerDialogue"), DisplayName("Trigger/Dialogue")] public sealed class EPFlowActionTriggerDialogueClip : EPFlowActionClip;
[FlowAction("EPFlowActionTriggerDialogueOption"), DisplayName("Trigger/DialogueOption")] public sealed class EPFlowActionTriggerDialogueOptionClip : EPFlowActionClip;
[FlowAction("EPFlowActionTriggerGroup"), DisplayName("Trigger/Trigger Group")] public sealed class EPFlowActionTriggerGroupClip : EPFlowActionClip;
[FlowAction("EPFlowActionTriggerModelDialogue"), DisplayName("Trigger/ModelDialogue")] public sealed class EPFlowActionTriggerModelDialogueClip : EPFlowActionClip;
[FlowAction("EPFlowActionTriggerQteClickMulti"), DisplayName("Trigger/QTE/ClickMulti")] public sealed class EPFlowActionTriggerQteClickMultiClip : EPFlowActionClip;
[FlowAction("EPFlowActionTriggerQteClickOnce"), DisplayName("Trigger/QTE/ClickOnce")] public sealed class EPFlowActionTriggerQteClickOnceClip : EPFlowActionClip;
[FlowAction("EPFlowActionTriggerQteLongPress"), DisplayName("Trigger/QTE/LongPress")] public sealed class EPFlowActionTriggerQteLongPressClip : EPFlowActionClip;
[FlowAction("EPFlowActionTriggerQteSlide"), DisplayName("Trigger/QTE/Slide")] public sealed class EPFlowActionTriggerQteSlideClip : EPFlowActionClip;

/// <summary>
/// This class and the three below carry no FlowAction, so a lookup of that attribute finds nothing
/// on them, not even the EPFlowActionTimeline of their base. DisplayName can be inherited, so a
/// lookup that includes base classes gives "ActionClip".
/// </summary>
public sealed class EPFlowActionDialogueCameraClip : EPFlowActionClip;
public sealed class EPFlowActionOpenExchangeClip : EPFlowActionClip;
public sealed class EPFlowActionBlackFadeInClip : EPFlowActionClip;
public sealed class EPFlowActionBlackFadeOutClip : EPFlowActionClip;
