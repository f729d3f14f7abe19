using Quilmet.ZRpc;
using VeltEngine;
using Zservice;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Cutscenes show who takes part in them at their best.</summary>
public sealed class InCutsceneAttrWatcher : ZModelAttrWatcher
{
    /// <summary>Among the states that others see a player in.</summary>
    const int CutsceneState = 3;

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EInCutScene);

    public override void OnAttrChanged()
    {
        var inCutscene = Model.GetAttr<bool>(EInCutScene);
        if (inCutscene == Model.InCutScene)
            return;
        Model.InCutScene = inCutscene;
        Model.InCutSceneChanged(inCutscene);
        if (Model.Host is not { } host)
            return;
        if (!Model.IsPlayer)
        {
            ZColliderMgr.Instance.SetColliderEnabled(host, !inCutscene, EPhysicsEnabledSource.ECutscene);
            return;
        }
        TellServer(inCutscene).Forget();
        host.SetAutoRun(false);
    }

    /// <summary>Nobody is told of one that begins on the way to another scene. That one ended is told when the player has arrived.</summary>
    static async VeltTask TellServer(bool inCutscene)
    {
        while (StageMgr.Instance.IsSwitching)
        {
            if (inCutscene)
                return;
            await VeltTask.Yield();
        }
        if (ZEntityMgr.Instance.PlayerEnt?.Model?.InCutScene == inCutscene)
            ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.SetPersonalState(CutsceneState, !inCutscene);
    }
}
