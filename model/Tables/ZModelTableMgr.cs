using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor.Table;
using Halvor;

namespace Orvex.ZGame;

/// <summary>Turns the rows of a model, which depend on its kind, into its attributes.</summary>
public sealed partial class ZModelTableMgr : ZSingleton<ZModelTableMgr>, ILifecycle
{
    const int RotateCurveCount = 6;

    enum GoKind { Sphere = 0, Plane = 1, Cylinder = 2, Cube = 3 }

    public void Init() { }

    public void UnInit() { }

    public bool TryGetModelTmpletId(int modelId, out int modelTmpletId)
    {
        var found = ModelTableBase.Rows.TryGetValue(modelId, out var row);
        modelTmpletId = found ? row!.ModelTmpletID : 0;
        return found;
    }

    public bool TryGetModelGoData(int modelId, out float radius, out float length, out float height)
    {
        (radius, length, height) = (0, 0, 0);
        return ModelTableBase.Rows.TryGetValue(modelId, out var row) && TryGetModelGoData(row, out radius, out length, out height);
    }

    /// <summary>The shape that others bump into.</summary>
    public bool TryGetModelGoData(ModelTableBase modelRow, out float radius, out float length, out float height)
    {
        (radius, length, height) = (0, 0, 0);
        var data = modelRow.GoData;
        switch ((GoKind)modelRow.GoType)
        {
            case GoKind.Sphere when data.Length >= 1:
                radius = data[0];
                return true;
            case GoKind.Cylinder when data.Length >= 2:
                (height, radius) = (data[0], data[1]);
                return true;
            case GoKind.Cube when data.Length >= 3:
                (length, radius, height) = (data[0], MathF.Max(data[0], data[1]) / 2, data[2]);
                return true;
            case GoKind.Sphere or GoKind.Cylinder or GoKind.Cube:
                ZDebug.LogError("ModelTable碰撞配置非法，请@战斗策划检查，modelId={0}", modelRow.ModelID);
                return false;
            default:
                return true;
        }
    }

    /// <summary>Skeleton, gender, curves of turning and the templates of its animation.</summary>
    public void SetModelAttrsByType(ZModel model, EModelType eModelType, int modelTmpletId)
    {
        // Who is shifted into another shape moves on as in the own one.
        var mainKey = model is { IsUseMainModelTemplate: true, Host: { } host } && host.GetIsInShapeShift() ? host.MainModelId : 0;
        if (KindRow.Find(eModelType, modelTmpletId) is { } row)
        {
            model.SetAttr(EAttrModelType.EModelSkeleton, row.Skeleton);
            if (row.Sex is { } sex)
                model.SetAttr(EAttrModelType.EModelGender, sex);
            setRotateCurve(model, row.RotateCurves);
            if (mainKey == 0)
            {
                model.SetAttrAnimBaseTemplate(row.AnimTemplate, row.AnimFadeTemplate);
                return;
            }
        }
        if (mainKey >= 1 && ModelTableBase.Rows.TryGetValue(mainKey, out var main) && KindRow.Find((EModelType)main.ModelType, mainKey) is { } own)
            model.SetAttrAnimBaseTemplate(own.AnimTemplate, own.AnimFadeTemplate);
    }

    /// <summary>What the model wears on its head and carries, unless a weapon of its own is shown.</summary>
    public void InitMountAttrByTable(ZModel model)
    {
        var hasWeapon = model.GetAttrModelWeaponId() != 0;
        if (!ModelTableBase.Rows.TryGetValue(model.GetAttr<int>(EAttrModelType.EModelID), out var row))
            return;
        if (KindRow.Find(model.ModelType, row.ModelTmpletID) is { } kind)
        {
            if (kind.Headwear != null)
                model.SetAttr(EAttrModelType.EModelCMountHeadWear, kind.Headwear);
            if (!hasWeapon)
            {
                model.SetAttr(EAttrModelType.EModelCMountWeaponL, kind.WeaponL);
                model.SetAttr(EAttrModelType.EModelCMountWeaponR, kind.WeaponR);
            }
        }
        if (hasWeapon)
        {
            model.SetAttr(EAttrModelType.EModelCMountWeaponR, "");
            model.SetAttr(EAttrModelType.EModelCMountWeaponL, "");
        }
        if (model.ModelType == EModelType.EHuman)
            return;
        if (row.Mount.Length >= 1)
            model.SetAttr(EAttrModelType.EModelWeaponRMount, row.Mount[0]);
        if (row.Mount.Length >= 2)
            model.SetAttr(EAttrModelType.EModelWeaponLMount, row.Mount[1]);
    }

    /// <summary>The colours that hair, hats and tails have until somebody dyes them.</summary>
    public bool GetMountColorByType(EModelType eModelType, int modelTmpletId, EAttrModelType eAttrModelType, [NotNullWhen(true)] out Vector3Array? arr)
    {
        arr = (eModelType, eAttrModelType) switch
        {
            (EModelType.EHuman, EAttrModelType.EModelCMountHairColor) => Human()?.HairColor,
            (EModelType.EHuman, EAttrModelType.EModelCMountHeadWearColor) => Human()?.HeadwearColor,
            (EModelType.EHuman, EAttrModelType.EModelCMountTailColor) => Human()?.TailColor,
            (EModelType.ENpc, EAttrModelType.EModelCMountHairColor) => Npc()?.HairColor,
            (EModelType.ENpc, EAttrModelType.EModelCMountHeadWearColor) => Npc()?.HeadwearColor,
            _ => null,
        };
        return arr != null;

        ModelHumanTableBase? Human() => ModelHumanTableBase.Rows.TryGetValue(modelTmpletId, out var row) ? row : null;
        ModelNpcTableBase? Npc() => ModelNpcTableBase.Rows.TryGetValue(modelTmpletId, out var row) ? row : null;
    }

    /// <summary>An expression as the parts of the model's face show it: one clip for each region.</summary>
    /// <param name="clipNames">gets only the clips that there are; a new list has a place for each region</param>
    /// <param name="prefix">in place of the model's own</param>
    /// <returns>null if there is no such expression or the model has no face for it; a new list is to be returned to the pool</returns>
    public ZList<string>? GetEmoClipsById(ZModel model, int emoId, ZList<string>? clipNames = null, string? prefix = null)
    {
        if (!FacialLibraryTableBase.Rows.TryGetValue(emoId, out var row, false) || PrefixOf(EAttrModelType.EModelAnimHeadBasePrefix) is not { } face)
            return null;
        var clips = clipNames ?? ZList<string>.Rent(5);
        Add(face, row.FaceClip);
        Add(PrefixOf(EAttrModelType.EModelAnimHeadBrowPrefix) ?? face, row.BrowClip);
        Add(PrefixOf(EAttrModelType.EModelAnimHeadEyePrefix) ?? face, row.EyeClip is { Length: > 0 } eyes ? eyes : "def");
        Add(PrefixOf(EAttrModelType.EModelAnimHeadMouthPrefix) ?? face, row.MouthClip);
        Add(face, row.NoseClip);
        return clips;

        string? PrefixOf(EAttrModelType part) => !string.IsNullOrEmpty(prefix) ? prefix : model.GetAttr<string>(part) is { Length: > 0 } own ? own : null;

        void Add(string start, string name)
        {
            if (name != "" || clipNames == null)
                clips.Add(name == "" ? "" : start + name);
        }
    }

    static void setRotateCurve(ZModel model, StringArray cfgCurves)
    {
        if (cfgCurves.Length == 0)
            return;
        if (cfgCurves.Length < RotateCurveCount)
        {
            ZDebug.LogError("[ZModelTableMgr setRotateCurve] model:{0} ModelXXXTable->RotateCurves is invalid!", model.GetAttr<int>(EAttrModelType.EModelID));
            return;
        }
        var curves = ZList<string>.Rent(RotateCurveCount);
        for (var i = 0; i < RotateCurveCount; i++)
            curves.Add(cfgCurves[i]);
        model.SetAttr(EAttrModelType.EModelRotateCurve, curves);
        ZList.Return(ref curves!);
    }
}
