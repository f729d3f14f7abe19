namespace Orvex.ZGame;

/// <summary>What characters need of the manager that plays bubble flows. It plays each flow once at a time.</summary>
public interface IBubbleFlowPlayer
{
    /// <summary>Loads a flow and plays it. The callbacks are called when it begins and when it stops, however it stops.</summary>
    /// <returns>The number of this start, never used again, or 0 when the flow is loading or running already.</returns>
    int StartFlow(int flowId, Action? onStart, Action? onStop);

    /// <summary>Ends what this start began; nothing if it is over.</summary>
    void EndFlow(int start);
}
