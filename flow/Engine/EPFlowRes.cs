namespace Weftwright.Logic;

public partial class EPFlowRes
{
    Places? places;

    /// <summary>Found with the first flow of the file.</summary>
    internal Places Where => places ??= new(nodes ?? []);

    /// <summary>Where flows begin, where they end without being told to (both the last such node), and what listens as long as they run.</summary>
    internal sealed class Places(List<IEPFlowNode> nodes)
    {
        public EPFlowNodeStart? Start { get; } = nodes.OfType<EPFlowNodeStart>().LastOrDefault();
        public EPFlowNodeDefaultEnd? End { get; } = nodes.OfType<EPFlowNodeDefaultEnd>().LastOrDefault();
        public EPFlowNodeListener[] Listeners { get; } = [.. nodes.OfType<EPFlowNodeListener>()];

        public bool BeginsWithTalk => Start?.res?.endTrans?.nextNode is EPFlowNodeDialogue or EPFlowNodeModelDialogue { dialogueRes.enterCutscene: 0 };
    }
}
