using Xunit.Abstractions;

namespace World.Tests;

/// <summary>The game's managers live as long as the process: every run takes the tests in the same order.</summary>
public sealed class SameOrder : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections
            .OrderByDescending(collection => collection.DisplayName == nameof(Physics.Yard))
            .ThenBy(collection => collection.DisplayName, StringComparer.Ordinal);
}
