namespace Orvex.ZGame;

/// <summary>Finds the place of a key in two steps, whatever else there is. A table that is made once says how.</summary>
public static class PerfectHash
{
    /// <summary>Keys that lie in one bucket are tried with so many numbers.</summary>
    const int Tries = 1 << 20;

    static readonly int[] primes = [100003, 100019, 100043, 100049];

    /// <returns>the only place where the key can be, which may hold another; below 0 for none</returns>
    public static int QueryPerfectHashTable<T>(ReadOnlySpan<HashSeed> seedTable, T key) where T : struct, IPerfectHashedValue
    {
        var count = (uint)seedTable.Length;
        var (x, y) = seedTable[(int)(key.InitialHash() % count)];
        return x <= 0 ? ~x : (int)(key.HashFunc(x, y) % count);
    }

    /// <summary>Gives each of the keys, which differ, a place of its own.</summary>
    public static HashSeed[] MakeTable<T>(ReadOnlySpan<T> keys) where T : struct, IPerfectHashedValue
    {
        var (table, taken) = (new HashSeed[keys.Length], new bool[keys.Length]);
        var buckets = keys.ToArray().GroupBy(key => key.InitialHash() % (uint)table.Length).OrderByDescending(bucket => bucket.Count()).ToList();
        foreach (var bucket in buckets.Where(bucket => bucket.Count() > 1))
        {
            var together = bucket.ToArray();
            var places = new int[together.Length];
            for (var k = 1; table[bucket.Key].X == 0; k++)
            {
                if (k == Tries)
                    throw new InvalidOperationException("These names cannot be told apart.");
                var prime = primes[k % primes.Length];
                for (var i = 0; i < places.Length; i++)
                    places[i] = (int)(together[i].HashFunc(prime, k) % (uint)table.Length);
                if (places.Distinct().Count() < places.Length || places.Any(place => taken[place]))
                    continue;
                table[bucket.Key] = new(prime, k);
                foreach (var place in places)
                    taken[place] = true;
            }
        }
        foreach (var bucket in buckets.Where(bucket => bucket.Count() == 1))
        {
            var place = Array.IndexOf(taken, false);
            (table[bucket.Key], taken[place]) = (new(~place, 0), true);
        }
        return table;
    }
}
