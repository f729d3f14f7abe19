using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lies still. Scripts hear of a death, but not of drowning, which the server ends soon.</summary>
public sealed class PlayerCtrlDead : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        if (Host.GetLocalAttrDeadType() == (int)EDeathType.EDeathTypeDrowning)
            Host.SetAttr(EAttrLocalType.ESwimStage, (int)ESwimStage.EDrowning);
        else
            LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnDead");
    }

    public override void OnUpdate(float deltaTime) => Host.MoveModuleComp!.MoveContext!.Reset();
}
