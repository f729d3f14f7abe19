using VeltEngine.Camrig;

namespace Orvex.ZGame.Timeline;

/// <summary>Actors that a camera keeps in the picture together.</summary>
[Serializable]
public sealed class ExtraBindingTargetGroup : ExtraBindingItem
{
    public CamrigTargetGroup? TargetGroup;

    /// <summary>One for each member of the group.</summary>
    public List<TargetGroupBinding> Bindings = [];

    /// <summary>Members may have come or gone since they were bound.</summary>
    public void CheckTargetCount()
    {
        var count = TargetGroup is { } group && group ? group.m_Targets.Length : 0;
        while (Bindings.Count < count)
            Bindings.Add(new());
        Bindings.RemoveRange(count, Bindings.Count - count);
    }
}
