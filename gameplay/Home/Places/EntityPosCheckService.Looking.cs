using Halvor;
using Orvex.Utility;

namespace Orvex.ZGame.Home;

// Whoever begins to furnish looks from his side at what lies before him.
partial class EntityPosCheckService
{
    const float WayAhead = 2.5f, Quarter = 90;

    /// <summary>How high on its orbits the eye begins, and how far away.</summary>
    const float Height = 0.78f, Distance = 9;

    /// <summary>There it stands then, seen from what it looks at.</summary>
    static readonly Vector3 eye = new(0, 5.2f, -6.1f);

    /// <summary>The nearest ones first.</summary>
    static readonly float[] sides = [0, 45, -45, 90, -90, 135, -135, 180], asides = [0, 1, -1, 2, -2, 3, -3];

    /// <summary>Half of what a piece takes.</summary>
    static readonly Vector3 usual = new(0.75f, 0.5f, 0.75f);

    /// <summary>A point of the scene, for where nothing better is found.</summary>
    int middle_;

    /// <summary>The camera and the plot come in any order.</summary>
    void LookAround()
    {
        if (land_ == null || CameraManager.Instance is not { CurrentState: CameraDefine.ECameraState.Home, MainCamTrans.EulerAngles.Y: var heading })
            return;
        if (house_ == null)
            heading = MathF.Round(heading / Quarter) * Quarter;
        else if (TryLookAhead(heading))
            return;
        if (SceneConfigMgr.Instance.TryGetScenePointEntity(middle_, out var point, true))
            LookAt(point.Position.ToVector3(), heading);
    }

    /// <summary>Where a piece may stand, if need be beside the way to the door; to the next side if there is no such place, or something before the eye.</summary>
    bool TryLookAhead(float heading)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return false;
        var from = Fit(player.GetLocalAttrVirtualPos(), Vector2.One);
        foreach (var side in sides)
            foreach (var aside in asides)
            {
                var turn = Quaternion.Euler(0, heading + side, 0);
                var place = EntityService.GroundBelow(from + turn * new Vector3(aside, 0, WayAhead));
                var sight = place + LandLookAtPosOffset;
                if (!Check(place, Quaternion.Identity, usual) || ZPhysics.CheckCollideRayCast(sight, sight + turn * eye, ZLayerUtils.LAYER_MASK_DEFAULT, out _))
                    continue;
                LookAt(sight, heading + side);
                return true;
            }
        return false;
    }

    static void LookAt(Vector3 place, float heading)
    {
        var camera = CameraManager.Instance.StateMachineContext!;
        (camera.HomeEditLookAtPos, camera.HomeCameraPos) = (place, place);
        CameraManager.Instance.SetCameraParam(heading, Height, Distance);
    }
}
