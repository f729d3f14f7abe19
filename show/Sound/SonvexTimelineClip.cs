using Sonvex;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZAdare;

/// <summary>What is heard, and which states the sounds have, from the beginning of a clip and from its end.</summary>
public sealed class SonvexTimelineClip : PlayableAsset
{
    public EventExt[] StartEvents = [], EndEvents = [];
    public StateRef[] StartStates = [], EndStates = [];

    /// <summary>It belongs to a story that is shown.</summary>
    public bool isCuts;

    /// <summary>In seconds of the timeline.</summary>
    [NonSerialized] public double StartTime, EndTime;

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner)
    {
        var sounds = new SonvexTimelineComponent();
        sounds.Init(this, null, owner);
        return ScriptPlayable.Create(g, sounds);
    }
}
