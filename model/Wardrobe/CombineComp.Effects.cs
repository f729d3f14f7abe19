/*
 * Keeps the ids of the lasting effects played for the garments, so that loadEffect can stop the
 * old ones before it starts those now set.
 */
using DAraz.Pool.Collections;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

// Some garments glow or trail sparks. Nobody sees that from afar.
partial class CombineComp
{
    const string Feet = "root_point";

    readonly List<long> effects = [];

    public void removeAllEffect()
    {
        foreach (var effect in effects)
        {
            // A foreach variable can't be passed by ref, hence the copy.
            var uid = effect;
            ShowEffects.Remove(ref uid);
        }
        effects.Clear();
    }

    void loadEffect()
    {
        removeAllEffect();
        // An enable attribute that isn't set counts as on; only an explicit false prevents the
        // effects.
        if (CurrentLod > EModelLod.ELod2 || Model.TryGetAttr<bool>(EModelFashionEffectEnable, out var isEnabled) && !isEnabled || Model.GetAttr<ZList<FreeMountData>>(EModelFashionEffect) is not { } worn)
            return;
        foreach (var effect in worn)
            effects.Add(Model.PlayLasting(effect.ModelPath ?? "", string.IsNullOrEmpty(effect.MountPointName) ? Feet : effect.MountPointName, effect.MountPosition));
    }
}
