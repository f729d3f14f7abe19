using Zproto;

namespace Orvex;

// The scene that the server has the player in, as long as the client has not entered it.
partial class SceneSwitchController
{
    EnterSceneInfo? entry_;

    /// <summary>The player stands in the scene.</summary>
    internal void EndEntry() => KeepEntry(null);

    void KeepEntry(EnterSceneInfo? info)
    {
        entry_?.Recycle();
        entry_ = info?.Clone();
    }

    /// <summary>Whoever comes back to it after the connection was lost goes on there.</summary>
    void KeepServerScene(EnterSceneInfo? info)
    {
        // The scene before still has its own attributes.
        if (info?.SceneAttrs?.Attrs.FirstOrDefault(attr => attr.Id == (int)EAttrType.AttrSceneBasicId) is { } id)
            (ServerSceneId, ServerSceneGuid) = (AttrCreator.ParseInt32(id), info.SceneGuid);
    }

    /// <summary>From now on the server tells of the player's changes: who enters anew keeps what he has.</summary>
    void ForgetPlayerOfEntry()
    {
        entry_?.PlayerEnt?.Recycle();
        entry_?.PlayerEnt = null;
    }

    /// <summary>A change that was asked for on the way to a scene has led nowhere: the player goes on to that scene.</summary>
    void ResumeEntry(EnterSceneInfo info)
    {
        var target = TransferParam.Rent();
        (target.SceneId, target.SceneGuid, target.ConnectGuid) = (SceneAttributes.Read(info), info.SceneGuid, info.ConnectGuid);
        StartDirectEnterSceneWorkFlow(target, info);
        target.Recycle();
    }
}
