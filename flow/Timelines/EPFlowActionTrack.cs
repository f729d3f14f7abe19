namespace Weftwright.Timeline;

/// <summary>Shows on a timeline when a flow does what. The flow itself does it.</summary>
public sealed class EPFlowActionTrack : BaseTrack<ActionTrackBehaviour, ActionClipBehaviour>;

public sealed class ActionTrackBehaviour : BaseMixerBehaviour<ActionClipBehaviour>;

[Serializable]
public sealed class ActionClipBehaviour : BaseStateBehaviour;
