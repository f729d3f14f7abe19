using System.Buffers;

namespace VeltEngine;

// Meshes are loaded, joined and let go all the time: the arrays of one serve the next. Nothing reads them once they are given back.
public sealed partial class Mesh
{
    internal override void Release()
    {
        DropStreams(0);
        DropIndices();
        BoneWeights = [];
        ReleaseGraphics();
    }

    void DropStreams(uint first)
    {
        for (var i = first; i < streams.Length; i++)
        {
            if (streams[i] is { } stream)
                GiveBack(ref stream.Floats);
            streams[i] = null;
        }
    }

    void DropIndices()
    {
        foreach (var sub in subMeshes)
            GiveBack(ref sub.Indices);
    }

    /// <summary>What was in a shorter array is lost.</summary>
    static void Reserve<T>(ref T[] array, int length)
    {
        if (array.Length >= length)
            return;
        GiveBack(ref array);
        array = ArrayPool<T>.Shared.Rent(length);
    }

    static void GiveBack<T>(ref T[] array)
    {
        if (array.Length > 0)
            ArrayPool<T>.Shared.Return(array);
        array = [];
    }
}
