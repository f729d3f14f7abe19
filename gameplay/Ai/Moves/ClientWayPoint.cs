/*
 * Loads the path named by Path, applies it to the host and keeps running while the host's
 * attribute says that it is moving along it. OnEnd takes the path away again, whether it was
 * finished or not.
 */
using DAraz;
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Follows an authored path.</summary>
public sealed class ClientWayPoint : ClientBaseAction
{
    public SharedVariable<string> Path = new("");

    public override void OnStart()
    {
        if (string.IsNullOrEmpty(Path.Value) || Entity is not { } host)
            return;
        var way = ClientPathWayJSONSerialize.PathWayBinaryDeSerialize(Path.Value);
        if (way is { Points.Count: > 0 })
        {
            host.GetComponent<CtrlWayPointComp>()?.Init(host.StateMachine.CurrentState);
            host.MoveModuleComp?.SetInCtrl(true);
            ZEntityHelper.ApplyWayPoint(way, host);
        }
        else
            ZDebug.LogError("[ClientWayPoint]路点数据加载失败，请检查AI配置：Path={0}", Path.Value);
        // Given back only after ApplyWayPoint has had it; a path without points is given back too.
        way?.Recycle();
    }

    /// <summary>
    /// A missing host, or one whose path was not applied and whose attribute is off, ends with
    /// success.
    /// </summary>
    public override TreeStatus OnUpdate() => Entity?.GetAttr<bool>(EAttrLocalType.EIsWayPointMove) == true ? TreeStatus.Running : TreeStatus.Success;

    public override void OnEnd()
    {
        if (Entity is not { } host)
            return;
        host.MoveModuleComp?.SetInCtrl(false);
        ZEntityHelper.DiscardWayPoint(host);
        host.GetComponent<CtrlWayPointComp>()?.UnInit(host.StateMachine.CurrentState);
    }
}
