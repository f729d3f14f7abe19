/*
 * Keeps Model.InCutScene in step with its attribute, tells the model of a change and turns the
 * host's collider off during a cutscene.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Cutscenes show who takes part in them at their best.</summary>
public sealed class InCutsceneAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex { get; } = WatchedAttrs.Of(EInCutScene);

    protected override void OnCreate() => Model.InCutScene = Model.GetAttr<bool>(EInCutScene);

    public override void OnAttrChanged()
    {
        var inCutscene = Model.GetAttr<bool>(EInCutScene);
        // An unchanged value stops here, so the model and the collider hear only of real switches.
        if (inCutscene == Model.InCutScene)
            return;
        Model.InCutScene = inCutscene;
        Model.InCutSceneChanged(inCutscene);
        if (Model.Host is { } host)
            ZColliderMgr.Instance.SetColliderEnabled(host, !inCutscene, EPhysicsEnabledSource.ECutscene);
    }
}
