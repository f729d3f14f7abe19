namespace Orvex.ZGame.Timeline;

/// <summary>A member of a group: as it is, or a point of an actor.</summary>
[Serializable]
public sealed class TargetGroupBinding
{
    public ETargetGroupType Type;
    public string ActorName = "", MountName = "";
}
