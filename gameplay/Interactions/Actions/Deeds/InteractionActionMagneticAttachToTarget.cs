using Orvex.ZGame.DI;
using Quilmet.ZRpc;
using Zproto;
using Zservice;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Asks the server to fasten the vehicle that the player rides to the host.</summary>
[RegisterService]
public sealed class InteractionActionMagneticAttachToTarget : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionMagneticAttach;

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.RideMagneticAttachTo(template.HostUuid, DAraz.ZCancelSource.NeverCancelToken).Forget();
}
