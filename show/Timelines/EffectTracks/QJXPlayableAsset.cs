using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

/// <summary>A clip whose settings are those of a behaviour. Each timeline plays a copy.</summary>
public abstract class QJXPlayableAsset<T> : PlayableAsset where T : TrackedBehaviour, new()
{
    private protected abstract T Template { get; }

    public sealed override Playable CreatePlayable(PlayableGraph g, Scenode owner) => ScriptPlayable.Create(g, Template);
}
