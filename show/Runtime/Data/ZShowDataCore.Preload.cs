/*
 * Gathers from a skill's records the models, effects, clips and camera move to load early. The
 * constructor calls ListWhatLoads for skills, and each set is made at its first entry, so null
 * means that nothing of that kind was listed. A missing path is logged and left out, and the rest
 * goes on.
 */
using DAraz;
using Halvor;
using VeltEngine;

namespace Orvex.ZGame;

// What should be there before a skill is first used.
partial class ZShowDataCore
{
    const int FirstVehicleShow = 390001, RidersSkill = 2, WeaponAction = 1;

    public HashSet<string>? AnimList { get; private set; }
    public HashSet<string>? WeaponAnimList { get; private set; }
    public HashSet<string>? EffectList { get; private set; }
    public HashSet<int>? ModelList { get; private set; }

    /// <summary>The move of the camera that belongs to the skill.</summary>
    public string? CameraAnimationPath { get; private set; }

    /// <summary>The same once it is loaded.</summary>
    public AnimationClip? CameraAnimationClip { get; internal set; }

    void ListWhatLoads(ZShowDataSourceRuntime source, int showId)
    {
        // Reads dataID_, so the constructor must set that first. A show above 390001 is listed
        // only if its skill has a row with VehicleSkillType 2; 390001 itself passes unchecked.
        if (showId > FirstVehicleShow && (!SkillTableBase.Rows.TryGetValue(dataID_, out var row, false) || row.VehicleSkillType != RidersSkill))
            return;
        foreach (var model in source.models ?? [])
            if (model.Share.ModelId != 0)
                (ModelList ??= []).Add(model.Share.ModelId);
            else if (!model.Share.IsDelete)
                Complain("ShowData模型Id为0，请策划检查！配置Id={0}，配置类型={1}");
        foreach (var effect in source.effects ?? [])
            if (Has(effect.fxpath, "ShowData特效路径为空，请策划检查！配置Id={0}，配置类型={1}"))
                (EffectList ??= []).Add(effect.fxpath!);
        // Actions of other types, and those of type 0 that are no attack, go into neither set,
        // though their paths are still checked.
        foreach (var action in source.actions ?? [])
            if (!Has(action.motion, "ShowData动作路径为空，请策划检查！配置Id={0}，配置类型={1}"))
                continue;
            else if (action.Share.actionType == WeaponAction)
                (WeaponAnimList ??= []).Add(action.motion!);
            else if (action.Share.actionType == 0 && action.BaseShare.isAttack)
                (AnimList ??= []).Add(action.motion!);
        // The first camera record with a path wins. After that the null test stops before Has, so
        // later empty paths are not reported.
        foreach (var camera in source.cameraAnimations ?? [])
            if (CameraAnimationPath is null && Has(camera.Share.anipath, "ShowData镜头路径为空，请策划检查！配置Id={0}，配置类型={1}"))
                CameraAnimationPath = camera.Share.anipath;
    }

    bool Has(string? text, string complaint)
    {
        if (!string.IsNullOrEmpty(text))
            return true;
        Complain(complaint);
        return false;
    }

    void Complain(string text) => ZDebug.LogError(text, dataID_, dataType_);
}
