namespace Weftwright.Logic.Debug;

/// <summary>The breakpoints in one flow file, by the numbers of nodes and actions.</summary>
public sealed class BreakPointConfigItem
{
    public string path = "";
    public List<int>? nodeIds, actionIds;
}
