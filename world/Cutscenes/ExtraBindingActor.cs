using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>A part in a cutscene that somebody can take: the tracks of a group, and the place to stand.</summary>
[Serializable]
public sealed class ExtraBindingActor
{
    public GroupTrack? BindingKey;
    public EActorType ActorType;
    public int IndexId;
    public Transform? Holder;
}
