using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

partial class EffectComp
{
    readonly EffectPreload lasting_ = new(), temporary_ = new();

    /// <summary>Effects of skills are there before they are used.</summary>
    /// <param name="isTemp">those of skills that the entity has for a while</param>
    public VeltTask PreLoadSkillEffects(bool isTemp) =>
        (isTemp ? temporary_ : lasting_).Load(Model.GetAttr<ZList<string>>(isTemp ? EAttrModelType.EModelTempSkillEffects : EAttrModelType.EModelSkillEffects) ?? (IEnumerable<string>)[], !isTemp && Model.IsPlayerCtrl);

    void ClearPreloads()
    {
        lasting_.Clear();
        temporary_.Clear();
    }
}
