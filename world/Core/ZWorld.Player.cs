using Halvor.Rendering;
using Orvex.ZGame.Timeline;
using Orvex.Core;
using Orvex.ZGame.EPFlowGraph;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// The player as the rest of the world sees it.
partial class ZWorld
{
    /// <summary>-1 without a player.</summary>
    public int VisualLayer => ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrVisualLayerUid, true) ?? -1;

    /// <summary>What the player has locked on to, or 0.</summary>
    public long LockTargetUuid => ZEntityMgr.Instance.PlayerEnt?.PureComponents is { } player && player.Get<AttrIsLockComponent>().Value
        ? player.Get<AttrTargetIdComponent>().Value : 0;

    public EGodMode GodMode => (EGodMode)(ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrGMGod) ?? 0);

    /// <summary>Fires an event on one entity and its model, if there is such an entity.</summary>
    public void FireEvent(long uuid, EEventLocalType et) => Find(uuid)?.FireEvent(et);
    public void FireEvent<T>(long uuid, EEventLocalType et, T a) => Find(uuid)?.FireEvent(et, a);
    public void FireEvent<T1, T2>(long uuid, EEventLocalType et, T1 a1, T2 a2) => Find(uuid)?.FireEvent(et, a1, a2);
    public void FireEvent<T1, T2, T3>(long uuid, EEventLocalType et, T1 a1, T2 a2, T3 a3) => Find(uuid)?.FireEvent(et, a1, a2, a3);
    public void FireEvent<T1, T2, T3, T4>(long uuid, EEventLocalType et, T1 a1, T2 a2, T3 a3, T4 a4) => Find(uuid)?.FireEvent(et, a1, a2, a3, a4);

    /// <summary>-1 when one of them is missing.</summary>
    public float CalculateDistanceSquareByEntity(ZEntity? ent1, ZEntity? ent2) =>
        ent1 == null || ent2 == null ? -1 : (ent1.PureComponents.Get<AttrPosComponent>().Value - ent2.PureComponents.Get<AttrPosComponent>().Value).SquaredLength;

    static ZEntity? Find(long uuid) => ZEntityMgr.Instance.GetEntity(uuid) is { IsDestroying: false } entity ? entity : null;

    /// <summary>Whatever depends on the place works around the player or, without one, around the camera.</summary>
    static void PublishPlace()
    {
        var camera = (CameraManager.Instance.MainCamTrans ?? Camera.Main?.Transform)?.Position ?? Vector3.Zero;
        var entity = ZEntityMgr.Instance.MainEnt;
        var centre = entity?.GetLocalAttrVirtualPos() ?? camera;
        GameContext.SceneCenterPos = GlobalParameters.CurrentCalculatePosition = centre;
        GlobalParameters.SceneInteractivePosistionValid = entity != null;
        GlobalParameters.CameraPosition = camera;
        ZShadowCachePass.Instance?.playerObject = ZEntityMgr.Instance.PlayerEnt?.Model is { Loaded: true, ModelGoComp: { } body } ? (body.Position, EPFlowManager.IsPlayerLayerShared ? null : body.Layer) : null;
        if (CutsceneManager.Instance.CameraInCutscene)
            (GameContext.SceneCenterPos, GlobalParameters.SceneInteractivePosistionValid) = (camera, false);
    }
}
