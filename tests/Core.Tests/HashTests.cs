/*
 * Fixes the values of the combined hash codes and the way colliding names are told apart.
 */
using DAraz;
using Orvex.Utility;
using Utility;

namespace Core.Tests;

public class HashTests
{
    [Fact]
    public void Values_are_hashed_in_their_order()
    {
        // Several values start at 17 and go on as hash * 23 + next: (17 * 23 + 1) * 23 + 2 = 9018.
        // A single value keeps its own hash, so null gives 0 here but 391 through the array
        // version below.
        Assert.Equal([0, 5, 8993, 9018], [HashUtility.GetHashCode<string?>(null), HashUtility.GetHashCode(5), HashUtility.GetHashCode<string?, string?>(null, null), HashUtility.GetHashCode(1, 2)]);
        Assert.Equal(HashUtility.GetHashCodeAlloc(1, 2L, "a", null, 'c'), HashUtility.GetHashCode<int, long, string, object?, char>(1, 2L, "a", null, 'c'));
        Assert.Equal([17, 391], [HashUtility.GetHashCodeAlloc(), HashUtility.GetHashCodeAlloc([null])]);
    }

    [Fact]
    public void Name_whose_hash_is_taken_gets_another_that_stays()
    {
        // "b" is one more than "a", and each further character counts 33 times less.
        const string first = "ab", second = "bA";
        Assert.Equal(ZMisc.Hash33(first), ZMisc.Hash33(second));
        var names = new ConflictStringHandler();
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal(ZMisc.Hash33(first), names.GetNameHash(first));
            // The first name keeps the plain hash, and the later one is hashed again with "@"
            // appended. The second pass shows that both answers are remembered.
            Assert.Equal(ZMisc.Hash33(second + "@"), names.GetNameHash(second));
        }
        Assert.Equal([second], names.GetConflictHash().Keys);
        names.Clear();
        Assert.Equal(ZMisc.Hash33(second), names.GetNameHash(second));
    }
}
