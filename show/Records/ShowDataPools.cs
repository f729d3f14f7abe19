/*
 * Numbers the shared parts of records, with one pool for each name. Add compares parts by their
 * serialized bytes and gives new ones the next number; ToShare hands the pools over as arrays, in
 * which a part stands at its number.
 */
using MemoryPack;

namespace Orvex.ZGame;

/// <summary>Collects the shared parts of records: equal ones get one number.</summary>
sealed partial class ShowDataPools
{
    readonly Dictionary<string, (List<object> Parts, Dictionary<string, short> Numbers)> pools = [];

    /// <exception cref="OverflowException">There are more different parts than numbers.</exception>
    public short Add<T>(string name, T part) where T : class
    {
        if (!pools.TryGetValue(name, out var pool))
            pools.Add(name, pool = ([], []));
        var bytes = Convert.ToBase64String(MemoryPackSerializer.Serialize(part));
        if (!pool.Numbers.TryGetValue(bytes, out var number))
        {
            // The number is the place in Parts, from 0 to 32767. The cast comes before either
            // collection changes, so a failure leaves them in step.
            pool.Numbers.Add(bytes, number = checked((short)pool.Parts.Count));
            pool.Parts.Add(part);
        }
        return number;
    }

    public ZShowDataShare ToShare()
    {
        var share = new ZShowDataShare();
        FillAll(share);
        return share;
    }

    void Fill<T>(string name, ref T[]? parts)
    {
        // Without a pool of that name the array stays as it is.
        if (pools.TryGetValue(name, out var pool))
            parts = [.. pool.Parts.Cast<T>()];
    }
}
