/*
 * Logs five shared variables of different types on each update and returns the status that state
 * picks, which shows how a tree passes values and reacts to a result.
 */
using VeltEngine;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Shows variables in the console, and ends as it is told to.</summary>
public sealed class ClientTest : ClientBaseAction
{
    /// <summary>
    /// A plain field, so a tree's text can give it a number but not bind it to a variable.
    /// </summary>
    public int state;
    public SharedVariable<int> int32 = new();
    public SharedVariable<long> int64 = new();
    public SharedVariable<bool> boolean = new();
    public SharedVariable<string> str = new();
    public SharedVariable<float> flo = new();

    public override TreeStatus OnUpdate()
    {
        EngineConsole.LogError($"int32 {int32.Value} int64 {int64.Value} bool {boolean.Value} str {str.Value} flo {flo.Value}");
        switch (state)
        {
            case 0:
                EngineConsole.LogError("我直接就是一个执行！成功");
                return TreeStatus.Success;
            // Running brings the task back at the next update, so both lines are logged again.
            case 1:
                EngineConsole.LogError("我直接就是一个执行！运行");
                return TreeStatus.Running;
            case 2:
                EngineConsole.LogError("我直接就是一个执行！失败");
                return TreeStatus.Failure;
            default:
                return TreeStatus.Success;
        }
    }
}
