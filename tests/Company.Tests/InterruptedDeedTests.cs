namespace Company.Tests;

/// <summary>At what a player does by himself, or sees happen.</summary>
public sealed class InterruptedDeedTests(TwoPlayers two) : InterruptionTests(two)
{
    public static TheoryData<string, string> Cases => Each("fox", "furnishing", "sowing", "photo", "fireworks", "crowd");

    [Theory]
    [MemberData(nameof(Cases))]
    public void Nobody_is_stuck(string thing, string interruption) => Nothing_is_doubled_or_lost(thing, interruption);
}
