namespace Orvex.ZGame;

/// <summary>The bar of this boss comes first.</summary>
public sealed class ZBossUITopShowInfo : ZShowInfo<ZBossUITopShowInfo, BossUITopShowData>
{
    protected override void OnShow()
    {
        if (Host!.IsBoss)
            CallLuaBridge.SendEvent(LuaEventDefine.SetBossUITop, Host.Uuid);
    }
}
