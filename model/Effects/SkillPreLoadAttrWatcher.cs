using DAraz.Pool.Collections;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>What new skills need is there before they are used.</summary>
public sealed class SkillPreLoadAttrWatcher : ZModelAttrWatcher
{
    /// <summary>Models that the player's skills show.</summary>
    readonly List<int> modelIds_ = [];

    protected internal override bool IsValid => Model.Host is { IsPlayerCtrl: true };

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelSkillAnimClips, EModelSkillEffects, EModelSkillWeaponAnimClips, EModelSkillModelList);

    protected override void OnCreate() => preLoadModels();

    public override void OnAttrChanged()
    {
        // Parts that are still loading see to it themselves.
        if (Model.AnimComp is { IsLoadFinished: true } body)
        {
            body.PreLoadSkillClips().Forget();
            body.PreloadOverrideClipByName().Forget();
        }
        if (Model.AnimWeaponComp is { IsLoadFinished: true } weapons)
            weapons.PreLoadClips(false).Forget();
        if (Model.GetZModelComp<EffectComp>() is { IsLoadFinished: true } effects)
            effects.PreLoadSkillEffects(false).Forget();
        preLoadModels();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        clearModels();
    }

    void preLoadModels()
    {
        if (!Model.IsPlayer)
            return;
        clearModels();
        foreach (var model in Model.GetAttr<ZList<int>>(EModelSkillModelList) ?? Enumerable.Empty<int>())
            modelIds_.Add(model);
        foreach (var model in modelIds_)
            ZModelPreLoadManager.Instance.AddHoldModel(model);
    }

    void clearModels()
    {
        foreach (var model in modelIds_)
            ZModelPreLoadManager.Instance.ReleaseHoldModel(model);
        modelIds_.Clear();
    }
}
