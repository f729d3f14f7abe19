namespace Weftwright.Logic.Debug;

/// <summary>All breakpoints of the tool, in place of those before.</summary>
public sealed class BreakPointConfigMsg : EPFlowDebugMsg
{
    public int editorSyncId;
    public List<BreakPointConfigItem>? breakPoints;
}
