using VeltEngine.Camrig;

namespace Orvex.ZGame.Timeline;

/// <summary>Actors that a camera keeps in the picture together.</summary>
[Serializable]
public sealed class ExtraBindingTargetGroup : ExtraBindingItem
{
    public CamrigTargetGroup? TargetGroup;

    /// <summary>One for each member of the group.</summary>
    public List<TargetGroupBinding> Bindings = [];
}
