using Halvor;
using Halvor.Table;
using Orvex.Hud;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// The point that all floats above.
partial class HudComp
{
    const float hudPointOffset = 0.2f, SameHeight = 0.01f, LeastShare = 0.3f;

    /// <summary>A point that bobs this little stands; one that jumps by more than that is followed smoothly.</summary>
    const float BobHeight = 0.02f, JumpHeight = 0.1f, Pace = 20;

    Vector3 hudPos_;
    float height, bodyHeight, hudPointHeight_;
    int rideId;

    /// <summary>Bodies that rear up and lie down have a point that follows them.</summary>
    BoneTransformBinder hudReference;
    bool hasReference;

    /// <summary>Some villagers stand beside their own middle: the point tells only where, not how high.</summary>
    bool IsFixPoint => npcCfg_ is { IsFixHudPoint: true };

    float BodyHeight => Model.TryGetAttrGoHeight(out var known) || Model.TryGetAttrLogicHeight(out known) ? known : 0;

    public Vector3 GetHudPos() => hudPos_;

    /// <summary>Bodies grow, shrink and sit on mounts.</summary>
    void UpdateHeight()
    {
        if (Model.ModelGoComp is not { } go)
            return;
        (bodyHeight, rideId) = (BodyHeight, Model.Host?.GetRideId() ?? 0);
        if (OwnHeight(go) is { } own)
        {
            (hasReference, height) = (false, own + go.CommonHudHeight);
            return;
        }
        var isFixed = Model.EntType is EEntityType.EntChar or EEntityType.EntNpc or EEntityType.EntCollection;
        hasReference = (!isFixed || IsFixPoint) && !string.IsNullOrEmpty(go.HudReferenceName) && go.TryBindTransform(go.HudReferenceName, ref hudReference);
        height = (Model is ZModelGeneric or ECSModelGeneric && ZGlobalMgr<Global>.Instance.CreatureMonsterHUDOffset is var factor and > 0 ? bodyHeight * factor : bodyHeight + ZGlobalMgr<Global>.Instance.CreatureHUDOffset)
            + go.CommonHudHeight + getRideHudOffset();
        if (hasReference && !IsFixPoint)
            height = MathF.Max(height - (go.ReferenceHeight > 0 ? go.ReferenceHeight : hudReference.Position.Y - go.Position.Y), LeastShare * height);
    }

    /// <summary>Of bodies whose own height doesn't fit their name.</summary>
    static float? OwnHeight(ModelGoCompBase go) =>
        go.ModelScenode is ECSZModelScenode { TransCollect: { IsManual: true } collect } ? collect.HudInitialHeight
        : (go as ModelGoComp)?.UGo?.GetComponent<HudHeightFitter>() is { IsManual: true } fitter ? fitter.HudInitialHeight : null;

    float getRideHudOffset() =>
        Model.Host is { IsRiding: true } rider && rider.GetRideId() is var ride and not 0 && VehicleBaseTableBase.Rows.TryGetValue(ride, out var row) ? row.HudOffset : 0;

    void updateHudPos(float deltaTime)
    {
        if (Model.ModelGoComp is not { } go)
            return;
        if (BodyHeight != bodyHeight || Model.Host!.GetRideId() != rideId)
            UpdateHeight();
        var foot = go.Position;
        var place = foot + Vector3.Up * height;
        if (hasReference && IsFixPoint)
            place = hudReference.Position with { Y = place.Y };
        else if (hasReference)
        {
            place.Y = hudReference.Position.Y + height;
            var way = MathF.Abs(place.Y - hudPos_.Y);
            if (hudPos_ != default && way < JumpHeight)
                place.Y = way < BobHeight ? hudPos_.Y : place.Y;
            else if (hudPos_ != default)
                place.Y = Mathf.Lerp(hudPos_.Y, place.Y, Mathf.Clamp01(deltaTime * Pace));
        }
        hudPos_ = place;
        PushOut(foot);
        MoveMountPoint(go, place.Y - foot.Y + hudPointOffset);
    }

    /// <summary>Large bodies would hide their bar: it stands before them.</summary>
    void PushOut(Vector3 foot)
    {
        if (monsterCfg_ is not { HudPosParam: > 0 and var share } || !hudShowInfosDic_.GetValueOrDefault(BloodType).IsShow || HudMgr.Instance.GetHudMainCamera() is not { } camera)
            return;
        var way = (camera.Transform.Position - hudPos_).Normalized * (Model.GetAttrGoRadius() * share);
        hudPos_ = new(foot.X + way.X, hudPos_.Y, foot.Z + way.Z);
    }

    /// <summary>What hangs on the body's own point for it goes along.</summary>
    void MoveMountPoint(ModelGoCompBase go, float above)
    {
        if (go.ModelScenode is not { } body || go.Scale.Y == 0 || above / go.Scale.Y is var y && MathF.Abs(y - hudPointHeight_) < SameHeight)
            return;
        hudPointHeight_ = y;
        body.SetLocalPosition("dp_hud01_point", new(0, y, 0));
    }
}
