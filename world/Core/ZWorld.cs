using DAraz;
using DAraz.Interface;
using Orvex.Utility.Localization;
using Quilmet.ZRpc;
using Zservice;

namespace Orvex.ZGame;

/// <summary>The world that the player is in. It outlives the scenes; what they bring with them changes.</summary>
public sealed partial class ZWorld : ZSingleton<ZWorld>, ILifecycle, IUpdate, ILateUpdate, ISceneLifecycle
{
    bool inited_;

    public void Init()
    {
        InitAttributes();
        LocalizationMgr.Instance.TextsReplaced += TellLanguage;
        inited_ = true;
    }

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId)
    {
        if (!StageMgr.Instance.IsClient)
            ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.AttrInBattleShowSync(0);
    }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    public void Update(float deltaTime) => PublishPlace();

    /// <summary>What changes while a scene is being loaded shows in the next one.</summary>
    public void LateUpdate(float deltaTime)
    {
        if (!StageMgr.Instance.IsSwitching)
            CheckAttrChanged();
    }

    public void OnLeaveScene() { }

    public void UnInit()
    {
        inited_ = false;
        LocalizationMgr.Instance.TextsReplaced -= TellLanguage;
        EndAttributes();
        eventDispatcher_.Clear();
    }
}
