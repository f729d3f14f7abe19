namespace DAraz.Interface;

/// <summary>What takes part in a change of scene. The calls come in the order in which they are declared.</summary>
public interface ISceneLifecycle
{
    void OnLeaveScene();

    void OnClientEnterScene(int sceneId);

    void OnEnterScene(int sceneId);

    void OnAfterEnterScene(int sceneId);

    void OnEndSwitchScene();
}
