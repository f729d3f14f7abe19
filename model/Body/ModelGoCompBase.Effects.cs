using Halvor;

namespace Orvex.ZGame;

// Some creatures and things burn, shine or smoke as long as they are there.
partial class ModelGoCompBase
{
    const string Feet = "root_point";

    readonly List<long> modelEffects = [];

    /// <summary>Begins anew if they play already.</summary>
    public void PlayModelEffect()
    {
        RemoveModelEffect();
        if (Model.ModelType is not (EModelType.ESimple or EModelType.EGeneric)
            || !ZModelTableMgr.Instance.TryGetModelTmpletId(Model.GetAttr<int>(EAttrModelType.EModelID), out var id) || !ModelSpecialTableBase.Rows.TryGetValue(id, out var row, false))
            return;
        foreach (var effect in row.Effect)
            if (effect.Length > 0)
                modelEffects.Add(effect.Length > 1 ? Model.PlayLasting(effect[1], effect[0]) : Model.PlayLasting(effect[0], Feet));
    }

    public void RemoveModelEffect()
    {
        foreach (var effect in modelEffects)
        {
            var uid = effect;
            ShowEffects.Remove(ref uid);
        }
        modelEffects.Clear();
    }
}
