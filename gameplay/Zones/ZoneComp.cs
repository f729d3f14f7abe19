/*
 * Looks up the zone's row on creation and keeps it along with its rotation, made from the row's
 * Euler angles. Without a row it logs an error and ZoneConfig stays null, which readers must
 * expect; OnDestroy resets both.
 */
using DAraz;

namespace Orvex.ZGame;

/// <summary>How a zone is described, and how it stands.</summary>
public sealed class ZoneComp : ZComponent
{
    public IEntityConfig? ZoneConfig { get; private set; }

    public Quaternion Rotation { get; private set; } = Quaternion.Identity;

    public override void OnCreate()
    {
        base.OnCreate();
        if (SceneConfigMgr.Instance.TryGetEntityRow(Host.ConfigUuid, out var row, Host.EntId, Host.SourceType, false))
            (ZoneConfig, Rotation) = (row, Quaternion.Euler(row.Rotation));
        else
            ZDebug.LogError("Init zone fail ,get config null , ent id:{0}, sceneId:{1}", Host.EntId, SceneMgr.Instance.SceneId);
    }

    public override void OnDestroy()
    {
        (ZoneConfig, Rotation) = (null, Quaternion.Identity);
        base.OnDestroy();
    }
}
