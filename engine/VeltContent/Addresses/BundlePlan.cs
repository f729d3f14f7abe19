using VeltEngine;
using VeltEngine.Files;

namespace VeltContent.Addresses;

/// <summary>
/// Which folders share a bundle. Normally each has its own; folders that refer to each other in a circle are put together, since
/// bundles that need each other would never be unloaded.
/// </summary>
sealed class BundlePlan
{
    /// <summary>The bundle that is always there. Nothing needs to name it as a dependency.</summary>
    public const string Base = "shaders";

    readonly SortedDictionary<string, string> groups = new(StringComparer.Ordinal) { [Base] = Base };
    readonly Dictionary<string, uint> hashes = new() { [Base] = 0 };
    readonly HashSet<uint> used = [0, BuiltIn.BundleHash];
    readonly string? only;

    public BundlePlan() { }

    public bool IsBuiltIn => only != null;

    /// <summary>Puts everything into one bundle.</summary>
    public BundlePlan(string name, uint hash)
    {
        only = name;
        hashes[name] = hash;
    }

    public void Add(string folder)
    {
        if (!groups.TryAdd(folder, only ?? folder) || only != null)
            return;
        var hash = NameHash.Of(folder);
        while (!used.Add(hash))
            hash++;
        hashes.Add(folder, hash);
    }

    public uint HashOf(string folder) => hashes[only ?? groups[folder]];

    /// <summary>Puts folders together that reach each other. False when there were none.</summary>
    public bool MergeCircles(ILookup<uint, uint> references)
    {
        var reach = hashes.Values.ToDictionary(hash => hash, hash => Reachable(hash, references));
        var merged = false;
        foreach (var folder in groups.Keys.ToArray())
        {
            var hash = HashOf(folder);
            // The first folder by name stands for all of its circle.
            var first = groups.Keys.First(other => HashOf(other) == hash || reach[hash].Contains(HashOf(other)) && reach[HashOf(other)].Contains(hash));
            if (groups[first] == groups[folder])
                continue;
            groups[folder] = groups[first];
            merged = true;
        }
        return merged;
    }

    /// <summary>All bundles that must be open for the assets of one, the deepest first.</summary>
    public static List<uint> Reachable(uint from, ILookup<uint, uint> references)
    {
        var found = new List<uint>();
        Visit(from, [from]);
        return found;

        void Visit(uint at, HashSet<uint> seen)
        {
            foreach (var next in references[at])
            {
                if (next == 0 || !seen.Add(next))
                    continue;
                Visit(next, seen);
                found.Add(next);
            }
        }
    }
}
