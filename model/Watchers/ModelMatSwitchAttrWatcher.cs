using Halvor;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Another material for the whole model, for as long as somebody asks for it.</summary>
public sealed class ModelMatSwitchAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex { get; } = WatchedAttrs.Of(EModelMatId);

    public override void OnAttrChanged()
    {
        if (Model.GetAttr<int>(EModelMatId) is var id and not 0 && MaterialPriorityTableBase.GetTable(false)!.TryGetValue(id, out var row))
            Model.RenderComp?.SwitchMaterials([.. row.MaterialFilePath], (uint)EModelRenderMask.All);
        else
            Model.RenderComp?.ResetMaterials((uint)EModelRenderMask.All);
    }
}
