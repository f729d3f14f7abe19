namespace Orvex.ZGame;

public partial struct BubbleFlowComponent : IDisposable
{
    /// <summary>Plays the flows; set by the flow manager.</summary>
    public static IBubbleFlowPlayer? Player { get; set; }

    public readonly int CurFlowId => FlowId != 0 ? FlowId : DefaultFlowId;

    public void EndFlow()
    {
        if (Start != 0)
            Player?.EndFlow(Start);
        RunningFlowId = Start = 0;
    }

    public void Dispose()
    {
        FlowId = DefaultFlowId = 0;
        Rest();
    }

    /// <summary>Until somebody looks again who is near.</summary>
    public void Rest()
    {
        RangeState = 0;
        EnterCd = LoopCd = 0;
        DataState = State.None;
        EndFlow();
    }
}
