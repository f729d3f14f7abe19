/*
 * Decides whether a photo target fits the hour. Only a target of type EDayOrNight with a non-empty
 * Param can pass, and its first value must be 2 by day or 1 otherwise; without an environment
 * instance it counts as night.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Rendering;

namespace Orvex.ZGame;

/// <summary>Some pictures count only by day, others only by night.</summary>
public sealed class PhotoQuestMgr : ZSingleton<PhotoQuestMgr>, ILifecycle
{
    const int Night = 1, Day = 2;

    public void Init() { }

    public void UnInit() { }

    public bool CheckPhotoQuestConditions(int targetId)
    {
        if (!PhotoTargetTableBase.Rows.TryGetValue(targetId, out var target, false))
        {
            ZDebug.LogError($"nonexist SceneObject in PhotoTargetTableMgr, id={targetId}");
            return false;
        }
        return (PhotoTargetType)target.TargetType == PhotoTargetType.EDayOrNight && target.Param is { Length: > 0 } param
            && param[0] == (FarshoreEnvInterface.instance?.IsDaytime() == true ? Day : Night);
    }
}
