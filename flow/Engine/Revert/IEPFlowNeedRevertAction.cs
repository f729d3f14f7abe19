namespace Weftwright.Logic;

/// <summary>An action whose effect must be there again when a quest is taken up at a later step.</summary>
public interface IEPFlowNeedRevertAction
{
    void CollectRevert(EPFlowRevertContext context);
}
