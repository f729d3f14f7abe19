namespace Weftwright.Logic;

/// <summary>What a running flow is made of, kept for the next one.</summary>
interface IFlowElement
{
    /// <summary>Known once it has been asked for, so that clones find their way without a search.</summary>
    FlowPool? Pool { get; set; }

    /// <summary>Drops all that belongs to one use.</summary>
    void Forget();
}
