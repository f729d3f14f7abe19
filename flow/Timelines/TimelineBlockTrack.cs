/*
 * Defines a track of named blocks on the plain base behaviours, so playing a block does nothing by
 * itself.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace Weftwright.Timeline;

/// <summary>Gives stretches of a timeline names.</summary>
public sealed class TimelineBlockTrack : BaseTrack<BaseMixerBehaviour<BaseStateBehaviour>, BaseStateBehaviour>;

public sealed class TimelineBlockClip : BaseTrackClip<BaseStateBehaviour>
{
    /// <summary>
    /// Also the base colour of EPFlowActionTimeBlockClip, which changes only the alpha.
    /// </summary>
    internal static readonly Color Yellow = new(1, 235 / 255f, 4 / 255f, 1);

    public string ClipName = "default";

    public override ClipCaps InitCaps() => ClipCaps.None;

    public Color GetBackGroundColor() => Yellow;
}
