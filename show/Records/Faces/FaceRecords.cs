/*
 * Copies face records, into new objects or into those already there. CloneData begins without a
 * target; Copy creates what is missing and calls the record's CopyFrom, which comes back to Copy
 * for its lists, parts and curves.
 */
using System.Diagnostics.CodeAnalysis;
using VeltEngine;

namespace Cutscene;

/// <summary>Copies of faces share nothing with what they were made from. What an older file left out is missing in them, too.</summary>
public static class FaceRecords
{
    public static T CloneData<T>(this T record) where T : class, IFaceRecord<T>, new() => Copy(record, null);

    [return: NotNullIfNotNull(nameof(from))]
    internal static T? Copy<T>(T? from, T? to) where T : class, IFaceRecord<T>, new()
    {
        if (from == null)
            return null;
        to ??= new();
        to.CopyFrom(from);
        return to;
    }

    [return: NotNullIfNotNull(nameof(from))]
    internal static List<T>? Copy<T>(List<T>? from, List<T>? to) where T : class, IFaceRecord<T>, new()
    {
        if (from == null)
            return null;
        to ??= [];
        // Surplus goes first, then what is left is overwritten, then the rest is added: 5 items
        // lose 2 to become 3, and 2 items get 3 new ones to become 5.
        if (to.Count > from.Count)
            to.RemoveRange(from.Count, to.Count - from.Count);
        for (var i = 0; i < to.Count; i++)
            to[i] = Copy(from[i], to[i]);
        for (var i = to.Count; i < from.Count; i++)
            to.Add(Copy(from[i], null));
        return to;
    }

    [return: NotNullIfNotNull(nameof(from))]
    internal static KeyframeCurve? Copy(KeyframeCurve? from, KeyframeCurve? to)
    {
        if (from == null)
            return null;
        // The keys below go into a new collection, so that the two curves don't hold the same one.
        to ??= new();
        (to.Keys, to.PreWrapMode, to.PostWrapMode) = ([.. from.Keys], from.PreWrapMode, from.PostWrapMode);
        return to;
    }
}
