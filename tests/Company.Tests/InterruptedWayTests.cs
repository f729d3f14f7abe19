/*
 * Crosses six things met on the way with the five interruptions, so the inherited check runs
 * thirty times on one pair of players.
 */
namespace Company.Tests;

/// <summary>On the way, alone or together.</summary>
public sealed class InterruptedWayTests(TwoPlayers two) : InterruptionTests(two)
{
    public static TheoryData<string, string> Cases => Each("mount", "mount for two", "queue", "tunnel", "cutscene", "hands");

    [Theory]
    [MemberData(nameof(Cases))]
    public void Nobody_is_stuck(string thing, string interruption) => Nothing_is_doubled_or_lost(thing, interruption);
}
