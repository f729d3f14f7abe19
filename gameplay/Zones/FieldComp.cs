using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What is seen of a field when it comes into being, and when something hits it.</summary>
public sealed class FieldComp : ZModelComp
{
    bool isBorn;

    public override EModelLod CullLod => EModelLod.ECulling;

    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    public override EEntityType? OnlyFor => EEntityType.EntField;

    protected override void OnLoaded()
    {
        base.OnLoaded();
        if (!FieldTableBase.Rows.TryGetValue(Model.Host!.BaseId, out var row, false))
            return;
        Model.SetAttr(EAttrModelType.EModelBeHitSelfEffect, row.BeHitEffect);
        // One that comes into view again still has it.
        if (!isBorn)
            Model.Host.PlayWorldEffectBySelf(row.BirthEffect, -1);
        isBorn = true;
    }

    protected override void OnDestroy()
    {
        isBorn = false;
        base.OnDestroy();
    }
}
