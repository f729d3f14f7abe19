/*
 * Hangs the effect for a monster's element on every attach point of the record. OnShow picks the
 * effect and its sizes and collects the ids, by which OnStop removes them again.
 */
using DAraz;
using Halvor;
using Orvex.ZEffect;

namespace Orvex.ZGame;

/// <summary>A monster's element shows at points of its body.</summary>
public sealed class ZChemicalEffectShowInfo : ZShowInfo<ZChemicalEffectShowInfo, ChemicalEffectData>
{
    readonly List<long> effectIds_ = [];

    protected override void OnShow()
    {
        var (share, element) = (Data.Share, (int)Host!.GetAttrDeadlyProperty());
        // The element is an index into the list, with 0 left out: five entries allow 1 to 4.
        if (element <= 0 || element >= share.effectList.Count)
        {
            ZDebug.LogError($"Invalid DeadlyProperty: {element}showId: {ShowId}categoryId: {CategoryId}");
            return;
        }
        var effect = share.effectList[element];
        // A model without a row gives no sizes, and each point then counts as 1.
        var sizes = ModelTableBase.Rows.TryGetValue(Host!.ModelId, out var row, false) ? row.ChemicalPointScale.ToArray() : [];
        // The two scales multiply: 2 from the effect and 0.5 from the model give 1. Lists shorter
        // than the attach points are filled up with 1.
        for (var i = 0; i < share.attachList.Count; i++)
            effectIds_.Add(addEffect(share.attachList[i], effect.effectPath, (i < effect.scaleList?.Count ? effect.scaleList[i] : Vector3.One) * (i < sizes.Length ? sizes[i] : 1)));
    }

    protected override void OnStop()
    {
        foreach (var id in effectIds_)
        {
            // A foreach variable can't be passed by ref, hence the copy.
            var uid = id;
            ShowEffects.Remove(ref uid);
        }
        effectIds_.Clear();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        effectIds_.Clear();
    }

    long addEffect(string attach, string? addr, Vector3 scale)
    {
        var context = EffectContext.Rent(addr, EEffectType.Normal, InfoType);
        (context.DestroyTime, context.BindTrans, context.RotModel, context.Scale, context.Speed) = (-1, attach, EffectContext.ERotModel.None, scale, ShowContext.Speed);
        var uid = context.Uid;
        ZEffectManager.Instance.AddEffect(Host!, context);
        return uid;
    }
}
