using DAraz;
using DAraz.Pool.Collections;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Something else in the game begins with the record, and perhaps ends with it.</summary>
public sealed class ZShowEventShowInfo : ZShowInfo<ZShowEventShowInfo, ShowEventData>
{
    ShowEventDataShare Event => Data.Share;
    bool FirstBool => Event.boolParams is [var first, ..] && first;
    bool IsOfPlayer => ZEntityHelper.IsZShowPlayer(Host!);

    protected override void OnShow() => Run(true);

    protected override void OnStop() => Run(false);

    void Run(bool isShow)
    {
        var host = Host!;
        switch (Event.EventType)
        {
            case EShowEventType.EWaterToIce when isShow:
                host.FireEvent(EEventLocalType.EffectChangeState, EEffectChangeState.EWaterToIce, 0L);
                break;
            case EShowEventType.EComboBegin when host is PlayerEnt player:
                player.SetAttr(EAttrLocalType.EEnableRecordCombo, isShow);
                if (!isShow)
                    EndCombo(player);
                break;
            case EShowEventType.EComboRefresh when host is PlayerEnt player:
                if (!isShow)
                    EndCombo(player);
                else if (player.BuffComp?.TryGetBuffByUuid((int)ShowUuid, out var buff) == true && buff.Layer == 1)
                    player.PlayerCtrlComp?.ComboCountMgr.StartComboCount();
                break;
            case EShowEventType.EFishingStageEnd when isShow:
                if (Needs(Event.intParams, 1, "int") && host.IsPlayer)
                    GlobalBroker.GetPublisher<PlayerFishingShowEvent>().Publish(new(Event.intParams![0]));
                break;
            case EShowEventType.ECameraInvoke when IsOfPlayer:
                if (Needs(Event.intParams, 1, "int"))
                    InvokeCamera(isShow);
                break;
            case EShowEventType.ECameraSwitchTemplate when IsOfPlayer:
                if (Needs(Event.intParams, 2, "int") && Needs(Event.boolParams, 2, "int"))
                    SwitchCamera(isShow);
                break;
            case EShowEventType.EPlayerSkillPanelChange when isShow && host.IsPlayer:
                var skill = ZBattleUtils.GetSkillId((int)ShowId);
                CallLuaBridge.DispatchEvent(LuaEventDefine.PlayerSkillProgress, FirstBool ? skill : -skill);
                break;
            case EShowEventType.EHideByRenderLayer:
                Hide(isShow);
                break;
            case EShowEventType.EClientBuffAdd when isShow:
                if (Needs(Event.intParams, 1, "int") && Needs(Event.floatParams, 1, "int"))
                    ZEntityHelper.AddClientBuff(host, Event.intParams![0], -1, Event.floatParams![0]);
                break;
            case EShowEventType.EClientBuffRemove when isShow:
                if (Needs(Event.intParams, 1, "int"))
                    ZEntityHelper.DeleteClientBuff(host, Event.intParams![0]);
                break;
            case EShowEventType.ESetAudioCombatState:
                if ((!isShow || Needs(Event.stringParams, 1, "string")) && host.IsPlayer)
                    host.SetOverrideCombatState(isShow ? Event.stringParams![0] : "");
                break;
            case EShowEventType.ESetFlagSkill when host.IsPlayer:
                ZBattleUtils.TrySetFlagSkill(host, ZBattleUtils.GetSkillId((int)ShowId), isShow);
                break;
        }
    }

    static void EndCombo(PlayerEnt player)
    {
        player.SetAttr(EAttrLocalType.EIsRefreshMaxCombo, true);
        player.PlayerCtrlComp?.ComboCountMgr.StopComboHud();
    }

    void Hide(bool isHidden)
    {
        if (isHidden)
            ShowHolders.Hold(Host!, typeof(ZShowEventShowInfo));
        if (isHidden || ShowHolders.Release(Host!, typeof(ZShowEventShowInfo)))
            ZEntityHelper.SetModelRenderVisible(Host!, !isHidden, EVisibleSource.EHideShowInfo);
    }

    void InvokeCamera(bool isShow)
    {
        var (rest, others) = (Take(Event.intParams.AsSpan(1)), Take(Event.intParams2));
        if (isShow)
            CameraManager.Instance.CameraInvoke(Event.intParams![0], FirstBool, rest);
        else
            CameraManager.Instance.CameraInvoke(Event.intParams![0], !FirstBool, others, false, rest);
        ZList<int>.Return(ref rest!);
        ZList<int>.Return(ref others!);
    }

    void SwitchCamera(bool isShow)
    {
        var (opens, ids) = (ZList<bool>.Rent(), Take(Event.intParams.AsSpan(1)));
        foreach (var open in Event.boolParams.AsSpan(1))
            opens.Add(open == isShow);
        CameraManager.Instance.SwitchCameraTemplate(opens, ids, FirstBool, (CameraDefine.ECameraState)Event.intParams![0]);
        ZList<bool>.Return(ref opens!);
        ZList<int>.Return(ref ids!);
    }

    static ZList<int> Take(ReadOnlySpan<int> numbers)
    {
        var list = ZList<int>.Rent();
        foreach (var number in numbers)
            list.Add(number);
        return list;
    }

    bool Needs(Array? values, int count, string kind)
    {
        if (values?.Length >= count)
            return true;
        ZDebug.LogError($"ShowEvent data error: {Event.EventType} event needs at least {count} {kind} param HostUuid:{Host!.Uuid} showId:{ShowId} categoryId:{CategoryId}");
        return false;
    }
}
