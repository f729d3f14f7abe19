/*
 * Runs several flows from one component and checks that a missing one does not keep the others
 * from running.
 */
using Orvex.Development;
using VeltEngine;

namespace Play.Tests.Tools;

/// <summary>Flows that developers run beside each other.</summary>
[Collection(nameof(RunningGame))]
public sealed class FlowRunnerTests
{
    [Fact]
    public void Flows_run_as_soon_as_they_are_read_and_one_that_is_missing_stops_none()
    {
        var node = new Scenode("flows");
        // Kept inactive until the paths are set, so that the component finds them when it is
        // switched on.
        node.SetActive(false);
        var runner = node.AddComponent<SameScript>();
        runner.flowPaths = ["bin/flow/nowhere", "", "bin/flow/which_way"];
        node.SetActive(true);
        try
        {
            // Three paths give two entries: the missing flow holds its place as null, the empty
            // path gets none.
            Wait.Until(() => runner.Running is [null, { } flow] && flow.GetRunningNode() != null, () => EngineHost.Step(0.02f));
        }
        finally
        {
            VeltObject.DestroyImmediate(node);
        }
        Assert.Empty(runner.Running);
    }
}
