/*
 * Keeps 128 groups as bits in four words, with group 0 as the lowest bit of Word0.
 */
namespace ZPhysx;

/// <summary>A set of the query groups 0 to 127. A layer is the group with its number.</summary>
public struct QueryMask(uint word0, uint word1 = 0, uint word2 = 0, uint word3 = 0)
{
    const int Groups = 128;

    public uint Word0 = word0, Word1 = word1, Word2 = word2, Word3 = word3;

    public static implicit operator QueryMask(int layerMask) => new((uint)layerMask);

    public void Set(int group)
    {
        // A shift of a uint uses only the low five bits of the count: group 37 gives bit 5, and 37
        // >> 5 chooses Word1.
        var bit = 1u << group;
        switch (group >> 5)
        {
            case 0: Word0 |= bit; break;
            case 1: Word1 |= bit; break;
            case 2: Word2 |= bit; break;
            case 3: Word3 |= bit; break;
            default: throw new ArgumentOutOfRangeException(nameof(group), group, $"There are {Groups} groups.");
        }
    }

    /// <summary>
    /// As uint a negative group becomes huge, so one comparison turns down both ends.
    /// </summary>
    public readonly bool Contains(int group) => (uint)group < Groups
        && (((group >> 5) switch { 0 => Word0, 1 => Word1, 2 => Word2, _ => Word3 }) >> group & 1) != 0;
}
