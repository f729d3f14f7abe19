using System.Runtime.InteropServices;

namespace Orvex.ZGame;

/// <summary>A square of the scene, or one of the two groups that have no place, with the entities in it.</summary>
public sealed class ZViewCell(int idx)
{
    readonly List<long> uuids = [];

    public int Idx => idx;

    public bool IsInView { get; internal set; }

    /// <summary>Good until the next change of the cell.</summary>
    public ReadOnlySpan<long> Uuids => CollectionsMarshal.AsSpan(uuids);

    public bool Contains(long uuid) => Uuids.Contains(uuid);

    /// <summary>The pass in which the cell was last found near the centre.</summary>
    internal int Pass { get; set; }

    internal void Add(long uuid) => uuids.Add(uuid);

    internal void Remove(long uuid)
    {
        var at = Uuids.IndexOf(uuid);
        if (at < 0)
            return;
        uuids[at] = uuids[^1];
        uuids.RemoveAt(uuids.Count - 1);
    }

    /// <summary>Calls for each entity, whatever the calls add to the cell or take from it.</summary>
    internal void ForEach(Action<long> call)
    {
        for (var i = uuids.Count - 1; i >= 0; i--)
            if (i < uuids.Count)
                call(uuids[i]);
    }
}
