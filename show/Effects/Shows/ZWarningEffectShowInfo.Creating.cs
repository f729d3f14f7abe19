/*
 * Creates the effects of a warning: the area itself and, if the record wants them, arrows around
 * it. createSingleWarning is called once an entry's delay is over and stores the numbers and
 * angles in that entry. Area and arrows both go through createEffect, which settles place,
 * rotation and binding. TurnArrows later uses the stored angles to keep the arrows in line with a
 * turning target.
 */
using Orvex.ZEffect;

namespace Orvex.ZGame;

partial class ZWarningEffectShowInfo
{
    /// <summary>Room between the area's edge and its arrows.</summary>
    const float ARROW_EFFECT_FIX_ORRSET = 1.6f;
    /// <summary>
    /// Compared with WarningType; every other type gets the four arrows of a box.
    /// </summary>
    const int Sector = 1;

    /// <summary>
    /// About 0.866, the sine of 60 degrees, used to set the arrows of a sector 120 degrees apart.
    /// </summary>
    static readonly float third_ = MathF.Sqrt(3) / 2;

    void createSingleWarning(ref MultiWarningRuntimeData target)
    {
        // The area effect is made first and doesn't depend on the arrow settings.
        target.EffectId = createEffect(Data.fxpath, default, default, scale_, ref target, false);
        if (!Data.Share2.OpenArrowEffect || string.IsNullOrEmpty(Data.Share2.ArrowEffectFxPath))
            return;
        if (Data.Share2.WarningType == Sector)
            createSectorArrow(ref target);
        else
            createBoxArrow(ref target);
    }

    void createSectorArrow(ref MultiWarningRuntimeData target)
    {
        // Half of the Z scale serves as the radius: Z 10 gives 5 + 1.6 = 6.6.
        var reach = scale_.Z / 2 + ARROW_EFFECT_FIX_ORRSET;
        (target.ArrowEffectRot1, target.ArrowEffectRot2, target.ArrowEffectRot3) = (default, new(0, -120, 0), new(0, 120, 0));
        target.ArrowEffectUid1 = Arrow(new(0, 0, -reach), target.ArrowEffectRot1, ref target, true);
        // With reach 6.6 this is about (5.72, 0, 3.3), again 6.6 from the middle. The third arrow
        // mirrors it, and the first lies straight behind.
        target.ArrowEffectUid2 = Arrow(new(third_ * reach, 0, reach / 2), target.ArrowEffectRot2, ref target, true);
        target.ArrowEffectUid3 = Arrow(new(-third_ * reach, 0, reach / 2), target.ArrowEffectRot3, ref target, true);
    }

    void createBoxArrow(ref MultiWarningRuntimeData target)
    {
        // Length and width are handled apart: X 4 and Z 10 give 3.6 aside and 6.6 ahead.
        var (ahead, aside) = (scale_.Z / 2 + ARROW_EFFECT_FIX_ORRSET, scale_.X / 2 + ARROW_EFFECT_FIX_ORRSET);
        (target.ArrowEffectRot1, target.ArrowEffectRot2, target.ArrowEffectRot3, target.ArrowEffectRot4) = (new(0, 180, 0), default, new(0, -90, 0), new(0, 90, 0));
        // Each arrow gets the angles stored in the entry, as TurnArrows needs the same ones again.
        target.ArrowEffectUid1 = Arrow(new(0, 0, ahead), target.ArrowEffectRot1, ref target, false);
        target.ArrowEffectUid2 = Arrow(new(0, 0, -ahead), target.ArrowEffectRot2, ref target, false);
        target.ArrowEffectUid3 = Arrow(new(aside, 0, 0), target.ArrowEffectRot3, ref target, false);
        target.ArrowEffectUid4 = Arrow(new(-aside, 0, 0), target.ArrowEffectRot4, ref target, false);
    }

    /// <summary>
    /// Only the sector's arrows pass isArrow as true and become normal effects. Those of the box
    /// pass false and are made as warning effects.
    /// </summary>
    long Arrow(Vector3 offset, Vector3 angles, ref MultiWarningRuntimeData target, bool isArrow) =>
        createEffect(Data.Share2.ArrowEffectFxPath, offset, angles, Vector3.One, ref target, isArrow);

    long createEffect(string? path, Vector3 exOffset, Vector3 exRot, Vector3 scale, ref MultiWarningRuntimeData target, bool isArrow)
    {
        var (share, place) = (Data.Share, Host!);
        // A living target replaces both the host and any position given before. If it isn't found
        // the effect is added to the host, at the given position if there is one.
        if (target.TargetId > 0 && ZEntityMgr.Instance.TryGetEntity(target.TargetId, out var entity))
            (place, target.TargetPos) = (entity, entity.GetLocalAttrVirtualPos());
        // A position this close to zero counts as not given.
        var hasPos = target.TargetPos.SquaredLength >= Near * Near;
        var context = ShowEffects.Rent(this, path, share, fromUuid_, isArrow ? EEffectType.Normal : EEffectType.Warning);
        (context.Scale, context.Offset) = (scale, exOffset + offset_);
        (context.InGround, context.InGroundMaxAngle) = (Data.Share2.WarningEffectInGround, share.inGroundMaxAngle);
        context.IgnoreCullingLimit = context.IsImportant = true;
        // Left unset when the effect is bound and has no position, so the binding decides the
        // place.
        if (hasPos || !share.bindBone && !share.bindPosition)
            context.Position = hasPos ? target.TargetPos : place.GetLocalAttrVirtualPos();
        var turn = Quaternion.Euler(exRot + share.rotate);
        // An effect bound to a bone gets only the record's turn. Any other also gets the look of
        // the entity it is added to.
        context.Rotation = share.bindBone ? turn : place.GetLocalAttrVirtualRot() * turn;
        context.BindTrans = Data.attach;
        if ((!share.bindBone || isArrow) && !string.IsNullOrEmpty(context.BindTrans))
        {
            (context.ScaleModel, context.RotModel, context.OffsetModel) = (EScaleModel.None, EffectContext.ERotModel.None, EOffsetModel.None);
            // A bound effect keeps following. An unbound one stays at its given position, or takes
            // the parent's place once at the start.
            context.PosModel = share.bindBone || share.bindPosition ? EffectContext.EPosModel.FollowParent
                : hasPos ? EffectContext.EPosModel.None : EffectContext.EPosModel.FollowParentOnStart;
        }
        context.DestroyTime = Data.BaseShare.IsLoop ? -1 : ClipDurationTime;
        context.WarningData.WarningEffectData = Data;
        var uid = context.Uid;
        ZEffectManager.Instance.AddEffect(place, context);
        return uid;
    }

    void TurnArrows(in MultiWarningRuntimeData target)
    {
        // A first number of 0 means no arrows. If the target is gone they keep their last
        // rotation.
        if (target.ArrowEffectUid1 == 0 || !ZEntityMgr.Instance.TryGetEntity(target.TargetId, out var entity))
            return;
        var look = entity.GetLocalAttrVirtualRot();
        Set(target.ArrowEffectUid1, target.ArrowEffectRot1);
        Set(target.ArrowEffectUid2, target.ArrowEffectRot2);
        Set(target.ArrowEffectUid3, target.ArrowEffectRot3);
        Set(target.ArrowEffectUid4, target.ArrowEffectRot4);

        void Set(long uid, Vector3 angles)
        {
            // The sector leaves the fourth number at 0, so it is passed over here.
            if (uid != 0 && ZEffectManager.Instance.GetEffectContext(uid) is { } arrow)
                arrow.Rotation = look * Quaternion.Euler(Data.Share.rotate + angles);
        }
    }
}
