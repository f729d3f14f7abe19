/*
 * Fetches or adds a component on a scene object and spells out its path; for a missing object both
 * methods log an error and return null or an empty string instead of throwing.
 */
using Cysharp.Text;
using DAraz;
using VeltEngine;

namespace Orvex.Utility;

public static class VeltComponentExt
{
    public static T? GetOrAddComponent<T>(this Scenode? obj) where T : Component
    {
        if (obj)
            return obj!.TryGetComponent<T>(out var present) ? present : obj.AddComponent<T>();
        ZDebug.LogError("Scenode is null !!!");
        return null;
    }

    /// <summary>The names from the object up to the root.</summary>
    public static string GetCompleteParentsName(this Scenode? obj)
    {
        if (!obj)
        {
            ZDebug.LogError("Scenode is null !!!");
            return "";
        }
        using var names = ZString.CreateStringBuilder();
        names.Append(obj!.Name);
        // Climbs from the object, so its own name comes first: C below B below A gives C/B/A.
        for (var above = obj.Transform.Parent; above; above = above!.Parent)
        {
            names.Append('/');
            names.Append(above!.Name);
        }
        return names.ToString();
    }
}
