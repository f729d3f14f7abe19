using System.Diagnostics.CodeAnalysis;
using DAraz.Pool.Collections;
using Halvor.Table;
using Halvor;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>What tables say a model looks like until somebody changes it.</summary>
static class ModelRows
{
    public static bool TryGetHumanRow(this ZModel model, [NotNullWhen(true)] out ModelHumanTableBase? row)
    {
        row = null;
        return ZModelTableMgr.Instance.TryGetModelTmpletId(model.GetAttr<int>(EAttrModelType.EModelID), out var id) && model.ModelType == EModelType.EHuman
            && ModelHumanTableBase.Rows.TryGetValue(id, out row);
    }

    public static bool TryGetNpcRow(this ZModel model, [NotNullWhen(true)] out ModelNpcTableBase? row)
    {
        row = null;
        return ZModelTableMgr.Instance.TryGetModelTmpletId(model.GetAttr<int>(EAttrModelType.EModelID), out var id) && ModelNpcTableBase.Rows.TryGetValue(id, out row);
    }

    /// <summary>Hair of armed people moves as their tables say.</summary>
    public static void SetHairTemplate(this ZModel model)
    {
        if (ZModelTableMgr.Instance.TryGetModelTmpletId(model.GetAttr<int>(EAttrModelType.EModelID), out var id) && ModelWpNpcTableBase.Rows.TryGetValue(id, out var row))
            model.SetAttrAnimHairTemplate(row.AnimHairTemplate);
    }

    /// <summary>How somebody stands about whom a scene has placed.</summary>
    /// <param name="placed">null for who has no place in a scene</param>
    public static void SetHabits(this ZModel model, IEntityConfig? placed)
    {
        if (placed?.DefaultIdleAnim is { Length: > 0 } clip)
            model.SetAttr(EAttrModelType.EModelDefaultIdleAnim, clip);
        if (placed is { DefaultEmote: > 0 })
            model.SetAttrDefaultEmote(placed.DefaultEmote);
    }

    /// <summary>A column names a face part by its number, or by 0 and the name itself.</summary>
    public static string FacePart(StringArray column) =>
        !TryGetId(column, out var id) ? NameOf(column) : FaceTableBase.Rows.TryGetValue(id, out var face) ? face.Resource : "";

    /// <summary>A column names a piece of fashion by its number, and by the name itself in case there is none of that number.</summary>
    public static string Fashion(StringArray column) =>
        TryGetId(column, out var id) && FashionTableBase.Rows.TryGetValue(id, out var fashion) ? fashion.Model : NameOf(column);

    /// <summary>Mouths come with their teeth, unless they are named in full.</summary>
    public static string Mouth(StringArray mouth, StringArray tooth) =>
        mouth.Length == 0 || tooth.Length == 0 ? ""
        : TryGetId(mouth, out _) ? FaceParts.Mouth(FacePart(mouth), TryGetId(tooth, out _) ? FacePart(tooth) : "") : NameOf(mouth);

    static bool TryGetId(StringArray column, out int id)
    {
        id = 0;
        return column.Length > 0 && int.TryParse(column[0], out id) && id > 0;
    }

    static string NameOf(StringArray column) => column.Length > 1 ? column[1] : "";

    /// <summary>Dyes as tables have them: hue, saturation and value. The main colour stands before them.</summary>
    public static void SetDyes(this ZModel model, EAttrModelType type, Vector3Array column)
    {
        if (column.Length == 0)
            return;
        var colors = ZList<Vector3>.Rent(column.Length + 1);
        colors.Add(Vector3.Zero);
        for (var i = 0; i < column.Length; i++)
            colors.Add(ZShaderUtil.GetHSV2RGB(column[i]));
        model.SetAttr(type, colors);
        ZList.Return(ref colors!);
    }
}
