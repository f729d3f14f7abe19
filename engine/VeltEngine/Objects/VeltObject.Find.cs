/*
 * Searches the loaded scenes root by root, either stopping at the first match or gathering all of
 * them in one list.
 */
namespace VeltEngine;

public partial class VeltObject
{
    /// <summary>The first match among active objects of the loaded scenes, depth first.</summary>
    public static T? FindFirst<T>() where T : class
    {
        foreach (var scene in SceneManager.Loaded)
            foreach (var root in scene.Roots.Span)
                if (root.Scenode.GetComponentInChildren<T>() is { } found)
                    return found;
        return null;
    }

    /// <summary>
    /// Inactive objects are left out unless asked for; without a match the array is empty, not
    /// null.
    /// </summary>
    public static T[] FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in SceneManager.Loaded)
            foreach (var root in scene.Roots.Span)
                root.Scenode.CollectInChildren(includeInactive, found);
        return [.. found];
    }
}
