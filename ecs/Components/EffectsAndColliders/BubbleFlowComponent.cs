using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The speech bubbles of a character and where it is in showing them.</summary>
[NotifyChanged]
public partial struct BubbleFlowComponent : IDisposable
{
    /// <summary>What the client wants shown; 0 for the character's own flow.</summary>
    public int FlowId;

    public int DefaultFlowId;

    /// <summary>1 while the character may speak, -1 while it may not, 0 before anybody looked.</summary>
    public int RangeState;

    public State DataState;
    public float EnterCd;
    public float LoopCd;

    /// <summary>The flow that the character last asked for.</summary>
    public int RunningFlowId;

    /// <summary>The start of that flow, if this character won it: another one may show the same flow.</summary>
    internal int start;

    /// <summary>Plays the flows; set by the flow manager.</summary>
    public static IBubbleFlowPlayer? Player { get; set; }

    public readonly int CurFlowId => FlowId != 0 ? FlowId : DefaultFlowId;

    public void EndFlow()
    {
        if (start != 0)
            Player!.EndFlow(start);
        RunningFlowId = start = 0;
    }

    public void Dispose()
    {
        FlowId = DefaultFlowId = RangeState = 0;
        EnterCd = LoopCd = 0;
        DataState = State.None;
        EndFlow();
    }
}
