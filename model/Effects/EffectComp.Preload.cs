using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

partial class EffectComp
{
    // Most models never need them.
    EffectPreload? lasting_, temporary_, showStates_;

    /// <summary>Effects of skills are there before they are used.</summary>
    /// <param name="isTemp">those of skills that the entity has for a while</param>
    public VeltTask PreLoadSkillEffects(bool isTemp) =>
        ((isTemp ? ref temporary_ : ref lasting_) ??= new()).Load(Model.GetAttr<ZList<string>>(isTemp ? EAttrModelType.EModelTempSkillEffects : EAttrModelType.EModelSkillEffects) ?? (IEnumerable<string>)[], !isTemp && Model.IsPlayerCtrl);

    protected override async VeltTask OnLoading()
    {
        await PreLoadSkillEffects(false);
        await PreloadShowStates();
    }

    /// <summary>So are those of the states that a world object may still come to.</summary>
    VeltTask PreloadShowStates()
    {
        if (Model.Host is not { } host || !host.PureComponents.Has<AttrObjShowStateComponent>()
            || !SceneConfigMgr.Instance.TryGetEntityRow(host.ConfigUuid, out var row, host.EntId, host.SourceType, false)
            || row.GetShowIdList(host.PureComponents.Get<AttrObjShowStateComponent>().ShowState) is not { } ids)
            return VeltTask.Completed;
        var (paths, records) = (new List<string>(), ZList<ShowDataBase>.Rent());
        foreach (var id in ids)
        {
            if (!ZBattleDataMgr.Instance.TryGetShowDataCore(id, EBattleDataType.EBuff, out var core) || !core.TryGetShowDataList(host.Uuid, EShowDataAssetType.EEffect, records))
                continue;
            foreach (var record in records)
                if (record is EffectData { fxpath: { Length: > 0 } path })
                    paths.Add(path);
            records.Clear();
        }
        ZList<ShowDataBase>.Return(ref records!);
        ZList<int>.Return(ref ids!);
        return (showStates_ ??= new()).Load(paths, false);
    }

    void ClearPreloads()
    {
        lasting_?.Clear();
        temporary_?.Clear();
        showStates_?.Clear();
    }
}
