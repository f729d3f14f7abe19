/*
 * Tells the Lua side to play an effect on a skill's slot at show and to end it at stop.
 */
namespace Orvex.ZGame;

/// <summary>An effect on a skill's button.</summary>
public sealed class ZUIEffectShowInfo : ZShowInfo<ZUIEffectShowInfo, UIEffectData>
{
    protected override void OnShow() => Tell(true);

    protected override void OnStop() => Tell(false);

    void Tell(bool isPlaying) => CallLuaBridge.DispatchEvent(LuaEventDefine.OnUIPlayEffect, Data.Share.SkillId, Data.Share.SlotId, Data.Share.EffectName ?? "", isPlaying);
}
