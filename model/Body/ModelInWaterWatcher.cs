/*
 * Sets the ground material of steps to water while the attribute is true and gives it back
 * otherwise. OnCreate applies the state once, since a model may already start in water.
 */
namespace Orvex.ZGame;

/// <summary>Steps sound of water there, whatever the ground is.</summary>
public sealed class ModelInWaterWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrLocalType.EIsInWater);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Model.GetAttr<bool>(EAttrLocalType.EIsInWater))
            Model.AudioComp?.SetSwitch("GroundMaterialSwitch", "Water", true);
        else
            Model.AudioComp?.ResumeAudioGroundMaterialSwitch();
    }
}
