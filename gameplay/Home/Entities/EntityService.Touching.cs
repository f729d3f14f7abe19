using Orvex.Utility;
using Orvex.ZAdare;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;
using Zproto;

namespace Orvex.ZGame.Home;

// A short tap picks a piece; who presses one that is chosen, and moves, drags all that is.
partial class EntityService
{
    const float DRAG_TIME_THRESHOLD = 0.25f, MAX_DRAG_RAY_DISTANCE = 1000, ScreenParts = 1000;
    const int MostHits = 8;

    /// <summary>A template of the camera.</summary>
    const int StandStill = 13;

    static readonly int furnitureMask = ZLayerUtils.LAYER_MASK_SMALL_OBJECT | ZLayerUtils.LAYER_MASK_SCENE_OBJECT, groundMask = ZLayerUtils.LAYER_MASK_DEFAULT | ZLayerUtils.LAYER_MASK_BLOCK;

    Gesture gesture_;

    /// <summary>How far a finger may slip, as a part of the screen's height.</summary>
    static float TouchDisThreshold => Settings.HomeSelectFurnitureCameraRange / ScreenParts;

    void Touch()
    {
        if (!IsSceneValid(logError: false) || Player is not { } player || !IsEditing)
            return;
        var (touches, pointer) = (ZTouchManager.Instance, ZMouseManager.Instance.PlayerMousePointer.mousePosition);
        if (!gesture_.IsOn)
        {
            if (touches.TouchCount == 0 || touches.GetTouch(0) is not { Phase: TouchPhase.Began, IsOverUI: false })
                return;
            // The time until now doesn't count, which is long when the game halted.
            gesture_ = new() { IsOn = true, Start = pointer, Sight = RayThrough(pointer), Seconds = -Time.DeltaTime };
        }
        // The mouse still counts as a touch in the frame in which it is let go.
        if (touches.TouchCount == 0 || touches.GetTouch(0)!.Phase is TouchPhase.Ended or TouchPhase.Canceled)
            Release(player, pointer);
        else
            Hold(player, touches.GetTouch(0)!.Position, pointer);
    }

    void Release(PlayerEnt player, Vector2 pointer)
    {
        if (gesture_.Way <= TouchDisThreshold && gesture_.Seconds <= DRAG_TIME_THRESHOLD)
            Tap(gesture_.Sight);
        var sound = gesture_.IsOnSurface ? Settings.HomeFurnitureSnapAudio : Settings.HomeFurnitureRotateEndAudio;
        ResetTouch();
        if (!player.GetIsDraggingHouseItem())
            return;
        SetIsDrag(false);
        PlaceDragController();
        ForgetCreations();
        ZAdareMgr.Instance.Play(sound);
    }

    void Hold(PlayerEnt player, Vector2 touch, Vector2 pointer)
    {
        gesture_.Way = (pointer - gesture_.Start).Length / Screen.Height;
        gesture_.Seconds += Time.DeltaTime;
        if (gesture_.IsOnIdle || !gesture_.IsOnSelected && !TouchSelected(player, touch))
            return;
        if (!gesture_.IsDrag)
        {
            if (gesture_.Way <= TouchDisThreshold)
                return;
            gesture_.IsDrag = true;
            CameraManager.Instance.CameraInvoke(CameraDefine.ECameraState.Home, true, StandStill);
            SetIsDrag(true);
            ZAdareMgr.Instance.Play(Settings.HomeFurnitureRotateStartAudio);
        }
        if (ChosenCount == 1)
            Lead(gesture_.Piece, touch);
        else if (TryGetDragPoint(player, touch, out var place))
            LeadAll(place - player.GetDragControllerPosition());
        else
            return;
        TellDragController(player);
    }

    static void Tap(in Ray ray)
    {
        if (PhysxExt.Raycast(PhysxContext.DefaultScene, ray.Origin, ray.Direction, furnitureMask, MAX_DRAG_RAY_DISTANCE, out var hit) && UuidOf(hit) is var uuid and not 0
            && ZEntityMgr.Instance.TryGetEntity(uuid, out var entity) && entity is HouseItemEnt)
            CallLuaBridge.SendEvent("HomeEntitySelectingSingle", uuid, entity.GetAttr<int>(EAttrType.AttrId));
    }

    /// <summary>Whether the finger came down on something that is chosen. What it slides over later does not count.</summary>
    bool TouchSelected(PlayerEnt player, Vector2 touch)
    {
        var ray = RayThrough(touch);
        Span<RaycastHit> hits = stackalloc RaycastHit[MostHits];
        var count = ZPhysics.RaycastAllSorted(ray.Origin, ray.Direction, new((uint)furnitureMask), MAX_DRAG_RAY_DISTANCE, false, hits);
        foreach (ref readonly var hit in hits[..count])
            if (UuidOf(hit) is var uuid && SelectedEntitySet.Contains(uuid))
            {
                if (borne_.Contains(uuid))
                    uuid = SelectedEntitySet.First(chosen => !borne_.Contains(chosen));
                (gesture_.IsOnSelected, gesture_.Piece, gesture_.Grip) = (true, uuid, GripOf(uuid, touch));
                player.SetDragControllerRootOffset(Vector3.Zero);
                if (TryGetDragPoint(player, touch, out var place))
                    player.SetDragControllerRootOffset((place - player.GetDragControllerPosition()) with { Y = 0 });
                return true;
            }
        gesture_.IsOnIdle = true;
        return false;
    }

    /// <summary>On the plane of the controller, on the way from the eye to what lies under the finger. There is none above the eye.</summary>
    static bool TryGetDragPoint(PlayerEnt player, Vector2 touch, out Vector3 place)
    {
        place = default;
        var ray = RayThrough(touch);
        if (!PhysxExt.Raycast(PhysxContext.DefaultScene, ray.Origin, ray.Direction, groundMask, MAX_DRAG_RAY_DISTANCE, out var hit))
            return false;
        var height = player.GetDragControllerPosition().Y;
        var part = (height - ray.Origin.Y) / (hit.Point.Y - ray.Origin.Y);
        if (!(part >= 0) || !float.IsFinite(part))
            return false;
        place = (ray.Origin + (hit.Point - ray.Origin) * MathF.Min(part, 1) - player.GetDragControllerRootOffset()) with { Y = height };
        return true;
    }

    static Ray RayThrough(Vector2 screenPoint) => CameraManager.Instance.MainCamera!.ScreenToRay(screenPoint);

    static long UuidOf(in RaycastHit hit) => PhysxExt.GetCollider(hit) is { } collider ? UuidOf(collider) : 0;

    static long UuidOf(Collider collider) => ZColliderMgr.Instance.TryGetUuidByCollider(collider, out var uuid) ? uuid : 0;

    void ResetTouch()
    {
        gesture_ = default;
        Player?.SetDragControllerRootOffset(Vector3.Zero);
    }

    struct Gesture
    {
        public bool IsOn, IsDrag, IsOnSelected, IsOnIdle, IsOnSurface;
        public long Piece;
        public Vector2 Start, Grip;

        /// <summary>Through the start. The view may have moved on since.</summary>
        public Ray Sight;

        /// <summary>As a part of the screen's height.</summary>
        public float Way;

        public float Seconds;
    }
}
