namespace Company.Tests;

/// <summary>Fish take their time, so each stage has its share of interruptions.</summary>
public sealed class InterruptedFishingTests(TwoPlayers two) : InterruptionTests(two)
{
    public static TheoryData<string, string> Cases => new()
    {
        { "cast", "short cut" }, { "cast", "scene" }, { "bite", "sign-out" }, { "bite", "death" }, { "fight", "long cut" },
        { "catch", "short cut" }, { "catch", "sign-out" }, { "catch", "death" },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Nobody_is_stuck(string thing, string interruption) => Nothing_is_doubled_or_lost(thing, interruption);
}
