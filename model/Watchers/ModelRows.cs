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
            && ModelHumanTableBase.GetTable(false)!.TryGetValue(id, out row);
    }

    /// <summary>A column names a face part by its number, or by 0 and the name itself.</summary>
    public static string FacePart(StringArray column) => Choose(column, id => FaceTableBase.GetTable(false)!.TryGetValue(id, out var face) ? face.Resource : "");

    /// <inheritdoc cref="FacePart"/>
    public static string Fashion(StringArray column) => Choose(column, id => FashionTableBase.GetTable(false)!.TryGetValue(id, out var fashion) ? fashion.Model : "");

    static string Choose(StringArray column, Func<int, string> byId) =>
        column.Length == 0 ? ""
        : int.TryParse(column[0], out var id) && id > 0 ? byId(id)
        : column.Length > 1 ? column[1] : "";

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
