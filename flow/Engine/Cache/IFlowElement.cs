namespace Weftwright.Logic;

/// <summary>What a running flow is made of, kept for the next one.</summary>
interface IFlowElement
{
    /// <summary>Drops all that belongs to one use.</summary>
    void Forget();
}
