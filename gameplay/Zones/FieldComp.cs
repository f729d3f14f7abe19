using Halvor;
using Orvex.ZEffect;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What is seen of a field when it comes into being, and when something hits it.</summary>
public sealed class FieldComp : ZModelComp
{
    public override EModelLod CullLod => EModelLod.ECulling;

    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    public override bool IsValid => Model.Host is { EntType: EEntityType.EntField };

    protected override void OnLoaded()
    {
        base.OnLoaded();
        if (!FieldTableBase.GetTable(true)!.TryGetValue(Model.Host!.BaseId, out var row, false))
            return;
        Model.SetAttr(EAttrModelType.EModelBeHitSelfEffect, row.BeHitEffect);
        if (string.IsNullOrEmpty(row.BirthEffect))
            return;
        var effect = EffectContext.Rent(row.BirthEffect, EEffectType.Normal, EShowInfoType.EAttack);
        (effect.DestroyTime, effect.Position, effect.Rotation) = (-1, Model.GetAttrGoPosition(), Model.GetAttrGoRotation());
        effect.Scale = VeltEngine.Vector3.One * Model.GetAttrGoScaleFinal();
        ZEffectManager.Instance.AddEffect(Model, effect);
    }
}
