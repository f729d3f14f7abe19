using Halvor;

namespace Orvex.ZGame;

/// <summary>Dresses the whole model in a set of materials that a table names. Renderers that join later are dressed alike.</summary>
public sealed class MaterialModelComp : ZModelComp
{
    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    public void SwitchMat(int matId)
    {
        if (PathsOf(matId) is { } paths)
            Model.RenderComp?.SwitchMaterials((uint)EModelRenderMask.All, paths).Forget();
    }

    public void ResetMat(bool onChanged = true) => Model.RenderComp?.ResetMaterials((uint)EModelRenderMask.All, onChanged);

    /// <summary>Null for a set that there isn't.</summary>
    internal static string[]? PathsOf(int matId) => matId > 0 && MaterialPriorityTableBase.Rows.TryGetValue(matId, out var row) ? [.. row.MaterialFilePath] : null;
}
