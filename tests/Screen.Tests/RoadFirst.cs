using Xunit.Abstractions;

namespace Screen.Tests;

/// <summary>The game has to make its managers itself, so it starts before other tests use any.</summary>
public sealed class RoadFirst : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderByDescending(collection => collection.DisplayName.Contains(nameof(RoadTests), StringComparison.Ordinal)).ThenBy(collection => collection.DisplayName, StringComparer.Ordinal);
}
