using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>Names of villagers show near the player, and stay until he is somewhat farther away.</summary>
public sealed class NpcBehaviorComp : ZComponent
{
    public void CheckNpcHudNear()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var global = ZGlobalMgr<Global>.Instance;
        var distance = Host.IsInView ? Vector3.Distance(player.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualPos()) : float.MaxValue;
        if (distance <= global.ShowNpcHUD)
            HudUtility.SetHudDisplayValue(Host.Model, EHudDisplaySource.ENpcDistance, false);
        else if (distance >= global.HideNpcHUDAfterShow)
            HudUtility.SetHudDisplayValue(Host.Model, EHudDisplaySource.ENpcDistance, true);
    }
}
