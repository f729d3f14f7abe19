using System.Runtime.InteropServices;

namespace DAraz.Pool.Collections;

/// <summary>Operations that containers of several kinds share.</summary>
public static class ZCollectionExtension
{
    /// <summary>Returns a rented container. The caller's variable still refers to it and must not be used again.</summary>
    public static void ReturnToPool(this IObjPooled? container) => container?.Recycle();

    /// <summary>Gives the whole array behind the memory back, if there is one.</summary>
    public static void ReturnToSharedPool(this ref ReadOnlyMemory<byte> memory)
    {
        if (MemoryMarshal.TryGetArray(memory, out var segment))
            ZArrayPool<byte>.Shared.Recycle(segment.Array);
    }

    /// <summary>Removes an element by moving the last one into its place.</summary>
    public static void RemoveAtSwapBack<T>(this List<T> list, int index)
    {
        var last = list.Count - 1;
        if ((uint)index > (uint)last || last < 0)
            throw new ArgumentOutOfRangeException(nameof(index));
        list[index] = list[last];
        list.RemoveAt(last);
    }

    /// <summary>Lengthens a list to <paramref name="count"/> elements. It never gets shorter.</summary>
    public static void ModifyCount<T>(this List<T> list, int count, T fillfullValue = default!, float resizeFactor = 1.5f)
    {
        if (count < list.Count)
            return;
        if (list.Capacity < count)
        {
            var wanted = count * resizeFactor;
            list.Capacity = Math.Max(8, float.IsFinite(wanted) ? (int)wanted : 8);
        }
        for (var missing = count - list.Count; missing > 0; missing--)
            list.Add(fillfullValue);
    }
}
