/*
 * Tells the Lua side when a profession buff's effect begins and ends; a missing name goes out as
 * an empty one.
 */
namespace Orvex.ZGame;

public sealed class ZUIProfessionBuffEffectShowInfo : ZShowInfo<ZUIProfessionBuffEffectShowInfo, UIProfessionBuffEffectData>
{
    protected override void OnShow() => Tell(true);

    protected override void OnStop() => Tell(false);

    void Tell(bool isPlaying) => CallLuaBridge.DispatchEvent(LuaEventDefine.OnUIPlayProfessionBuffEffect, Data.Share.EffectName ?? "", isPlaying);
}
