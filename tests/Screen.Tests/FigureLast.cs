using Xunit.Abstractions;
using Xunit.Sdk;

namespace Screen.Tests;

/// <summary>After a visit to the stage at the best grades, edges of the world's picture are a little softer than in the stored ones.</summary>
public sealed class FigureLast(IMessageSink messages) : ITestCaseOrderer
{
    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> testCases) where T : ITestCase =>
        new DefaultTestCaseOrderer(messages).OrderTestCases(testCases).OrderBy(test => test.TestMethod.Method.Name == nameof(RoadTests.The_figure_looks_the_same_always_and_everywhere));
}
