using Orvex;

namespace Orvex.ZGame;

/// <summary>The bar of this boss comes first.</summary>
public sealed class ZBossUITopShowInfo : ZShowInfo<ZBossUITopShowInfo, BossUITopShowData>
{
    protected override void OnShow()
    {
        if (Host!.IsBoss)
            CallLuaBridge.DispatchEvent(LuaEventDefine.SetBossUITop, Host.Uuid);
    }
}
