using DAraz;
using DAraz.Interface;
using Orvex.Utility.Quality;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

/// <summary>The bullets that the server leaves to the clients. There are only as many as the grade of quality has room for, but for those that matter to the player.</summary>
public sealed class ZClientBulletEntMgr : ZSingleton<ZClientBulletEntMgr>, ILifecycle, ISceneLifecycle, IUpdate
{
    readonly List<long> bulletEnts_ = [];

    static ZClientEntityMgr Entities => ZClientEntityMgr.Instance;

    public void Init() { }

    public void UnInit() => ClearBullets();

    public void CreateBullet(in ClientBulletEntParams data)
    {
        if (bulletEnts_.Count >= QualityGradeSetting.BulletLimit && !Matters(data))
            return;
        if (Entities.CreateBulletById(data.CfgId, data) is > 0 and var uuid)
            bulletEnts_.Add(uuid);
    }

    /// <summary>The bullets themselves fly on.</summary>
    public void ClearBullets() => bulletEnts_.Clear();

    /// <summary>Takes away the dead, and forgets those that have never come into being.</summary>
    public void Update(float deltaTime)
    {
        for (var i = bulletEnts_.Count - 1; i >= 0; i--)
        {
            var uuid = bulletEnts_[i];
            if (Entities.TryGetEntity(uuid, out var bullet))
            {
                if (bullet.GetLocalAttrState() != (int)EActorState.ActorStateDead)
                    continue;
                Entities.RemoveClientEntity(uuid, EDisappearType.EDisappearDead);
            }
            else if (Entities.IsWaiting(uuid))
                continue;
            bulletEnts_[i] = bulletEnts_[^1];
            bulletEnts_.RemoveAt(bulletEnts_.Count - 1);
        }
    }

    public void OnVisualLayerChanged() => ClearBullets();

    public void OnLeaveScene() => ClearBullets();

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    static bool Matters(in ClientBulletEntParams data)
    {
        var player = ZEntityMgr.Instance.PlayerUuid;
        return data.TargetUuid == player || data.TopSummonerId >= 1 && (data.TopSummonerId == player || ZEntityMgr.Instance.GetEntity(data.TopSummonerId) is MonsterEnt { IsBoss: true });
    }
}
