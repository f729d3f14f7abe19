/*
 * Collects transforms and colours in two arrays that grow together, and copies a stretch of them
 * into object records.
 */
namespace VeltEngine;

/// <summary>Many places of one mesh, each with a colour of its own.</summary>
public sealed class MeshPlaces
{
    Matrix4x4[] worlds = new Matrix4x4[64];
    Color32[] colors = new Color32[64];

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public void Add(in Matrix4x4 world, Color32 color)
    {
        if (Count == worlds.Length)
        {
            Array.Resize(ref worlds, Count * 2);
            Array.Resize(ref colors, Count * 2);
        }
        (worlds[Count], colors[Count]) = (world, color);
        Count++;
    }

    /// <summary>
    /// The caller keeps start + records.Length within Count; entries beyond it may be left over
    /// from before Clear.
    /// </summary>
    internal void Write(int start, Span<ObjectRecord> records)
    {
        for (var i = 0; i < records.Length; i++)
        {
            records[i].Set(worlds[start + i], 1);
            records[i].Color = colors[start + i];
        }
    }
}
