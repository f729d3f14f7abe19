using Client.Tests;
using Orvex.Utility.Quality;

namespace Grade.Tests;

/// <summary>Looks at what the client draws, and waits for it: in classes that may each run in a process of its own.</summary>
[Collection(nameof(ShownClient))]
public abstract class PictureTests
{
    /// <summary>A day has 48 minutes.</summary>
    private protected static readonly DateTimeOffset noon = new(2027, 1, 1, 0, 24, 0, TimeSpan.Zero), midnight = new(2027, 1, 1, 0, 48, 0, TimeSpan.Zero);

    /// <summary>Whatever grade a failed test left.</summary>
    protected PictureTests() => QualityGradeSetting.QualityGrade = EQualityGrade.ELow;
}

[CollectionDefinition(nameof(ShownClient))]
public sealed class ShownClientTests : ICollectionFixture<ShownClient>;
