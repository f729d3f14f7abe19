/*
 * Finds the chunks and slots that satisfy a list of rules, in two stages. Follow and TryMatch test
 * each archetype once and keep those that can hold matches, along with the columns whose on/off
 * bits still have to be read. The Enumerator then goes through the chunks of these archetypes and
 * lets MaskOf turn the bits into a mask of slots; Count, ToEntities and the others build on it.
 * Entities mustn't be made, destroyed or moved during such a walk, because that changes the chunk
 * lists and slots underneath.
 */
namespace VeltEngine.Entities;

/// <summary>Finds entities by their components. Made once and kept; it follows the store.</summary>
public sealed unsafe class EntityQuery
{
    /// <summary>The columns of one archetype whose bits decide.</summary>
    readonly record struct Match(Archetype Archetype, int[] On, int[] Off, int[] AnyOn);

    readonly EntityStore store;
    readonly (ComponentInfo Component, QueryRule Rule)[] rules;
    readonly List<Match> matches = [];
    /// <summary>
    /// How many of the store's archetypes have been tested. This works as a bookmark because the
    /// store adds new ones at the end of its list.
    /// </summary>
    int known;

    internal EntityQuery(EntityStore store, (ComponentInfo, QueryRule)[] rules) => (this.store, this.rules) = (store, rules);

    public bool IsEmpty
    {
        get
        {
            foreach (var _ in this)
                return false;
            return true;
        }
    }

    public int Count()
    {
        var count = 0;
        foreach (var chunk in this)
            count += chunk.MatchCount;
        return count;
    }

    public NativeArray<Entity> ToEntities(Allocator a)
    {
        var found = new NativeArray<Entity>(Count(), a);
        var at = 0;
        foreach (var chunk in this)
            foreach (var i in chunk)
                found[at++] = chunk.Entities[i];
        return found;
    }

    /// <summary>
    /// Copies the entities out first, so that the caller may destroy them afterwards, as
    /// EntityStore.Destroy does.
    /// </summary>
    internal Entity[] ToArray()
    {
        var found = new List<Entity>();
        foreach (var chunk in this)
            foreach (var i in chunk)
                found.Add(chunk.Entities[i]);
        return [.. found];
    }

    /// <summary>The component of the only entity that is found.</summary>
    public ref T Singleton<T>() where T : unmanaged, IComponent
    {
        foreach (var chunk in this)
            foreach (var i in chunk)
                return ref chunk.Column<T>()[i];
        throw new InvalidOperationException($"There is no {typeof(T).Name}.");
    }

    /// <summary>Chunks with at least one match.</summary>
    public Enumerator GetEnumerator()
    {
        Follow();
        return new(this);
    }

    void Follow()
    {
        for (; known < store.Archetypes.Count; known++)
            if (TryMatch(store.Archetypes[known]) is { } match)
                matches.Add(match);
    }

    Match? TryMatch(Archetype archetype)
    {
        List<int> on = [], off = [], any = [];
        var (hasAny, isAnySure) = (false, false);
        foreach (var (component, rule) in rules)
        {
            var place = archetype.PlaceOf(component.Index);
            switch (rule)
            {
                // What follows from the types alone is settled here: a needed type that is
                // missing, or an unwanted one that can't be switched off, rules out the archetype
                // for good.
                case QueryRule.All or QueryRule.Disabled or QueryRule.Present when place < 0: return null;
                case QueryRule.None when place >= 0 && !component.IsEnableable: return null;
                case QueryRule.All when component.IsEnableable: on.Add(place); break;
                case QueryRule.Disabled: off.Add(place); break;
                case QueryRule.None when place >= 0: off.Add(place); break;
                case QueryRule.Any:
                    hasAny = true;
                    // One type of the Any rules that is there and can't be switched off satisfies
                    // them for each entity, so their bits needn't be read.
                    if (place >= 0 && component.IsEnableable)
                        any.Add(place);
                    else
                        isAnySure |= place >= 0;
                    break;
            }
        }
        if (hasAny && !isAnySure && any.Count == 0)
            return null;
        return new(archetype, [.. on], [.. off], isAnySure ? [] : [.. any]);
    }

    /// <summary>One bit for each entity of the chunk that is found.</summary>
    static (ulong Low, ulong High) MaskOf(in Match match, EntityChunk chunk)
    {
        var count = chunk.Count;
        // A shift by 64 acts like a shift by 0 and would leave an empty mask, so full words are a
        // case of their own. With 70 entities low is all ones and high is 63, its six lowest bits.
        var low = count >= 64 ? ulong.MaxValue : (1ul << count) - 1;
        var high = count >= 128 ? ulong.MaxValue : count > 64 ? (1ul << count - 64) - 1 : 0;
        foreach (var place in match.On)
            (low, high) = (low & chunk.Bits(place)[0], high & chunk.Bits(place)[1]);
        foreach (var place in match.Off)
            (low, high) = (low & ~chunk.Bits(place)[0], high & ~chunk.Bits(place)[1]);
        // Empty means that there is no Any rule or that it is already met.
        if (match.AnyOn.Length == 0)
            return (low, high);
        var (anyLow, anyHigh) = (0ul, 0ul);
        foreach (var place in match.AnyOn)
            (anyLow, anyHigh) = (anyLow | chunk.Bits(place)[0], anyHigh | chunk.Bits(place)[1]);
        return (low & anyLow, high & anyHigh);
    }

    public struct Enumerator
    {
        readonly EntityQuery query;
        int match, chunk;

        internal Enumerator(EntityQuery query) => (this.query, chunk) = (query, -1);

        public Chunk Current { get; private set; }

        public bool MoveNext()
        {
            // Goes on where the last call stopped; chunk starts anew at -1 for the next archetype.
            for (; match < query.matches.Count; match++, chunk = -1)
            {
                var found = query.matches[match];
                while (++chunk < found.Archetype.Chunks.Count)
                {
                    var at = found.Archetype.Chunks[chunk];
                    var (low, high) = MaskOf(found, at);
                    // Chunks without a match are passed over, which is why IsEmpty can answer at
                    // the first chunk it gets.
                    if ((low | high) == 0)
                        continue;
                    Current = new(query.store, at, low, high);
                    return true;
                }
            }
            return false;
        }
    }
}
