using DAraz;
using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>Frees what chains have given back when the player leaves a scene.</summary>
public sealed class DynamicBonePool : ZSingleton<DynamicBonePool>, ILifecycle, ISceneLifecycle
{
    public void Init() { }

    public void UnInit() { }

    public void OnLeaveScene() => DynamicBoneTransArry.ReleaseAll();

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }
}
