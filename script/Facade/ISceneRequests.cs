using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Changes of the scene that this client asks for.</summary>
public interface ISceneRequests
{
    int SceneId { get; }

    /// <summary>The scene that a change under way leads to, or 0.</summary>
    int ToSceneId { get; }

    /// <summary>Goes to a scene without asking the server. Ends when the change has.</summary>
    VeltTask StartLocalSwitchWorkFlow(int toSceneId);

    /// <param name="changFlag">a bit for each <see cref="Zproto.ETransferType"/></param>
    void ClientReqSwitchSceneByTransfer(int sceneId, int transferId, long changFlag, int transferType);
}
