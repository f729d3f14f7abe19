/*
 * Walks, for a foreach and without heap allocation, the components whose indexes stand in places,
 * passing over those that are not valid.
 */
namespace Orvex.ZGame;

/// <summary>The components of a show that play the hits which its host takes.</summary>
public readonly ref struct BeAttackedEnumerable(ReadOnlySpan<ZShowComp> components, List<int> places)
{
    readonly ReadOnlySpan<ZShowComp> components = components;

    public Enumerator GetEnumerator() => new(components, places);

    public ref struct Enumerator(ReadOnlySpan<ZShowComp> components, List<int> places)
    {
        readonly ReadOnlySpan<ZShowComp> components = components;
        int current = -1;

        public readonly ZShowComp Current => components[places[current]];

        public bool MoveNext()
        {
            // The index starts at -1, so the first step lands on 0. Validity is asked when a
            // component is reached, not beforehand.
            while (++current < places.Count)
                if (Current.IsValid)
                    return true;
            return false;
        }
    }
}
