using VeltEngine;

namespace Magic;

/// <summary>Finds the places of a body where things hang.</summary>
public static class EntityUtility
{
    /// <param name="bindRide">leaves out who rides on the body</param>
    public static Transform? GetAttachmentTransform(Scenode? go, string? attachment, bool bindRide) =>
        go is not null && go ? SearchChildrenTransform(go.Transform, attachment, bindRide) : null;

    public static Transform? SearchChildrenTransform(Transform t, string? name, bool bindRide)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (t.Find(name) is { } own && own)
            return own;
        for (var i = 0; i < t.ChildCount; i++)
            if ((!bindRide || t.GetChild(i).Scenode.Name != TimeLineMagicManager.AttackerName) && SearchChildrenTransform(t.GetChild(i), name, false) is { } found)
                return found;
        return null;
    }
}
