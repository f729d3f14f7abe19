using Zproto;

namespace Zservice;

/// <summary>Takes the player from scene to scene, as the server asks for it. What it keeps of a message it copies.</summary>
public interface IServerSceneSwitch
{
    void HandleNotifyEnterWorld(NotifyEnterWorldRequest request);

    /// <summary>The World channel is ready for the scene, or will not be.</summary>
    bool NotifyConnectSceneFinished(bool success);

    void HandleNotifySwitchScene(NotifySwitchSceneRequest? request);

    void HandleNotifySwitchSceneEnd(SwitchSceneResponse? response);

    void HandleEnterScene(EnterSceneInfo? info);

    void HandleNotifyLoadSceneEnd(NotifyLoadSceneEndResponse? response);

    void HandleTeleport(TeleportParams? parameters);
}
