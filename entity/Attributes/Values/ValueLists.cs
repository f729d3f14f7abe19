/*
 * Appends optional lists, where null adds nothing, and reads by index with a fallback for places
 * past the end.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>How requests fill and read their lists.</summary>
static class ValueLists
{
    public static void Join<T>(this ZList<T> list, ZList<T>? more)
    {
        if (more != null)
            list.AddRange(more);
    }

    public static T At<T>(this ZList<T> list, int idx, T missing) => idx < list.Count ? list[idx] : missing;
}
