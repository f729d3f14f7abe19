/*
 * Reports success or failure under an editorSyncId like that of BreakPointConfigMsg.
 */
namespace Weftwright.Logic.Debug;

public sealed class BreakPointConfigSyncMsg : EPFlowDebugMsg
{
    public int editorSyncId;
    public bool success;
}
