/*
 * Plays an effect on a model picked from the host, or one copy for each mount point under a key,
 * and keeps the numbers of what it started. Init stores what the caller told, and OnShow calls
 * Add, which goes through addEffect, Place and Follow to ZEffectManager. OnUpdate starts a looping
 * effect again after a scene change and writes the dissolution to the model. OnStop takes away
 * what was started by its stored numbers, and OnRecycle empties the fields for the next use.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Util;
using Orvex.ZEffect;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Plays the effect of one record, on the body or where it was told to.</summary>
public sealed class ZEffectShowInfo : ZShowInfo<ZEffectShowInfo, EffectData>
{
    /// <summary>
    /// Made once and kept, so that UnregEvent is given the same handler as RegEvent.
    /// </summary>
    readonly ZEventHandler<long, long, int> onStopEffectClipByTag_;
    long effectUid_, fromUuid_, belongUuid_;
    /// <summary>
    /// Takes the place of effectUid_ when the record is isMultiple. It is rented at the first need,
    /// emptied by Remove and given back in OnRecycle.
    /// </summary>
    ZList<long>? effectUidList_;
    /// <summary>
    /// toldPos_ stays as Init got it. worldPos_ is the working copy, which Place may fill in and
    /// Add sets back.
    /// </summary>
    Vector3 toldPos_, worldPos_, attackPos_;
    EffectContext.ERotModel hitRotModel_;
    EBattleSourceType subSourceType_;
    int partId_, sceneCount_;

    public ZEffectShowInfo() => onStopEffectClipByTag_ = new(onStopEffectClipByTag);

    /// <param name="worldPos">zero where it belongs to its host</param>
    /// <param name="attackPos">zero when nobody struck from anywhere</param>
    public void Init(EffectData data, long showId, int categoryId, Vector3 worldPos, int partId, EffectContext.ERotModel hitRotModel,
        Vector3 attackPos, long fromUuid, long belongUuid, EBattleSourceType subSourceType)
    {
        (toldPos_, partId_, hitRotModel_, attackPos_) = (worldPos, partId, hitRotModel, attackPos);
        (fromUuid_, belongUuid_, subSourceType_) = (fromUuid, belongUuid, subSourceType);
        // Comes last, so that whatever the base sets going finds the fields above filled.
        Init(data, showId, categoryId);
    }

    protected override void OnShow()
    {
        // OnStop tests the same condition, which keeps registering and unregistering in pairs.
        if (Data.Share.ShowTag > 0)
            Host!.RegEvent(EEventLocalType.StopEffectClipByTag, onStopEffectClipByTag_);
        Add();
    }

    void Add()
    {
        // One that belongs to its host begins anew where he is now.
        (sceneCount_, worldPos_) = (ZEffectManager.Instance.SceneCount, toldPos_);
        // Without a host or a model no number is stored, and Remove later has nothing to do.
        if (TargetModel is { } model)
            addEffect(model);
    }

    protected override void OnUpdate(float deltaTime)
    {
        // Add notes the scene count, so a difference means that the scene changed after the effect
        // was started. A clip that doesn't loop isn't played again.
        if (sceneCount_ != ZEffectManager.Instance.SceneCount && IsLoopClip)
        {
            // Has to come before Add, which overwrites effectUid_ and would lose the number of the
            // running effect.
            Remove();
            Add();
        }
        if (Data.Share.dissolutionData is not { isEnabled: true } fade || Host?.Model is not { } model)
            return;
        var (time, speed) = ((float)(ZTimeUtils.FrameTime - ClipStartTime), ShowContext.Speed);
        // The record's times are divided by the speed: start 1, end 3 and speed 2 give a fade from
        // 0.5 to 1.5 seconds. The end is compared with the time one frame ago, so the first frame
        // past the end still writes its value.
        if (time < fade.startTime / speed || time - deltaTime > fade.endTime / speed)
            return;
        // In that example time 1 gives (1 * 2 - 1) / 2 = 0.5. In the frame past the end it may be
        // a little above 1.
        var part = (time * speed - fade.startTime) / (fade.endTime - fade.startTime);
        // Without a curve the value is the full power for the whole fade.
        var value = fade.power * (fade.powerCurve?.Evaluate(part) ?? 1);
        if (effectUid_ > 0)
            model.SetAttrEffectSpecialDissolution(value, fade.colour, effectUid_);
        else if (effectUidList_ is { } list)
            foreach (var uid in list)
                model.SetAttrEffectSpecialDissolution(value, fade.colour, uid);
    }

    protected override void OnStop()
    {
        if (Data.Share.ShowTag > 0)
            Host!.UnregEvent(EEventLocalType.StopEffectClipByTag, onStopEffectClipByTag_);
        Remove();
        // The dissolution was set through the model, so it is reset there too, if host and model
        // still exist.
        if (Data.Share.dissolutionData is { isEnabled: true })
            Host?.Model?.ReSetAttrEffectSpecialDissolution();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        // Given back here and not in Remove, so that a replay after a scene change uses the same
        // list again.
        ZList<long>.Return(ref effectUidList_);
        (effectUid_, fromUuid_, belongUuid_, partId_) = (0, 0, 0, 0);
        (toldPos_, worldPos_, attackPos_, hitRotModel_, subSourceType_) = (default, default, default, EffectContext.ERotModel.None, EBattleSourceType.ENone);
    }

    ZModel? TargetModel => Host is { } host ? ZEntityHelper.GetSingleModelByBelongType(host, Data.BaseShare.modelBelongFlags) : null;

    // Their numbers are known to the effects alone: the model may have changed since.
    void Remove()
    {
        // Zero stands for no effect, and setting it back below makes a second Remove harmless.
        if (effectUid_ > 0)
            ZEffectManager.Instance.RemoveEffect(effectUid_);
        effectUid_ = 0;
        if (effectUidList_ is not { } list)
            return;
        foreach (var uid in list)
            ZEffectManager.Instance.RemoveEffect(uid);
        list.Clear();
    }

    void onStopEffectClipByTag(long showId, long uuid, int tag)
    {
        // Show, uuid and tag must all match, so another show on this host with the same tag goes
        // on.
        if (uuid == ShowUuid && showId == ShowId && tag == Data.Share.ShowTag)
            Stop();
    }

    void addEffect(ZModel model)
    {
        var (share, timing, host) = (Data.Share, Data.BaseShare, Host!);
        // A short effect is dropped on a culled model and isn't tried again later, while a looping
        // one is added all the same.
        if (model.IsCulled && !timing.IsLoop)
            return;
        var context = EffectContext.Rent(Data.fxpath, EEffectType.Normal, InfoType);
        (context.Source, context.SubSource, context.PartId) = (ShowComp!.Show.Source, subSourceType_, partId_);
        var size = timing.MotionWithScale ? ShowEffects.SizeOf(host) : 1;
        // The factors multiply: a skill range of 1.2 and a host size of 2 make the record's scale
        // 2.4 times as large.
        context.Scale = EffectChances.Scale(share.scale, share.randomScale) * (WiderBySkill(host) * size);
        // Must run before Follow, which reads the worldPos_ that Place may set.
        Place(context, host, size);
        context.OtherData.AttackPos = attackPos_;
        context.BindTransType = share.leftWeapon ? EMountPointType.EOffHand : EMountPointType.EMainHand;
        // A loop has no duration to give, so it runs until Remove takes it away.
        context.DestroyTime = timing.IsLoop ? -1 : timing.duration;
        (context.InGround, context.InGroundMaxAngle, context.Layer) = (share.inGround, share.inGroundMaxAngle, share.layer);
        (context.FromUuid, context.BelongUuid, context.TargetModel) = (fromUuid_, belongUuid_, model);
        context.Speed = share.speed * ShowContext.Speed;
        if (share.delayDestoryTime > 0)
            (context.DelayDestroyTime, context.DelayDestroyAlpha, context.DelayDestroyStopParticle) = (share.delayDestoryTime, share.delayDestroyStopAlpha, share.delayDestroyStopParticle);
        // Counted from the effect's own start: bindMoveTime 2 with start 0.5 leaves 1.5. Without a
        // bindMoveTime it is -1.
        context.BindMoveTime = share.bindMoveTime > 0 ? share.bindMoveTime - timing.start : -1;
        context.IgnoreCullingLimit = context.IsImportant = share.ignoreCullingLimit;
        context.LodType = share.isTag ? EEffectLodType.ETag : EEffectLodType.ECommon;
        var sound = context.SoundData;
        (sound.SoundFx, sound.SoundFxLoop, sound.SoundFxFade) = (share.SoundFx, share.SoundFxLoop, share.SoundFxFade);
        // With many points this context is only the pattern for the copies, so its own number
        // isn't stored.
        if (share.isMultiple)
            AddToAllPoints(model, context, share.multipleAttach);
        else
        {
            effectUid_ = context.Uid;
            context.BindTrans = Data.attach;
            Follow(context);
            ZEffectManager.Instance.AddEffect(model, context);
        }
    }

    void Place(EffectContext context, ZEntity host, float size)
    {
        var share = Data.Share;
        var hasWorldPos = worldPos_ != default;
        var turn = Quaternion.Euler(EffectChances.Turn(share.rotate, share.randomRotate));
        // The host's look is put before the record's turn, except for world rotation and for an
        // effect bound to a bone without a position of its own.
        if ((!share.bindBone || hasWorldPos) && share.rotMode != (int)EffectContext.ERotModel.World)
            turn = host.GetLocalAttrVirtualRot() * turn;
        (context.Rotation, context.Offset) = (turn, share.offset * size);
        if (hasWorldPos)
            context.Position = worldPos_;
        else if (!share.bindBone && !share.bindPosition)
        {
            // With an attach name worldPos_ stays zero, which Follow takes as the sign to start at
            // the parent.
            worldPos_ = string.IsNullOrEmpty(Data.attach) ? host.GetLocalAttrVirtualPos() : default;
            // A selected point wins over the host's position, and over the attach point too, since
            // worldPos_ is then no longer zero.
            if (share.targetPos && ZBattleUtils.GetSelectPoint(host, !IsPassiveSkill) is var chosen && chosen != default)
                worldPos_ = chosen;
            context.Position = worldPos_;
        }
    }

    /// <summary>How it goes with what it hangs on.</summary>
    void Follow(EffectContext context)
    {
        var share = Data.Share;
        // A known world position wins over following.
        if (worldPos_ != default)
            context.PosModel = EffectContext.EPosModel.None;
        if (string.IsNullOrEmpty(context.BindTrans))
            return;
        var isFree = !share.bindBone && !share.bindPosition;
        if (!share.bindBone)
            (context.ScaleModel, context.RotModel, context.OffsetModel) = (EScaleModel.None, EffectContext.ERotModel.None, EOffsetModel.None);
        if (isFree)
            context.PosModel = worldPos_ == default ? EffectContext.EPosModel.FollowParentOnStart : EffectContext.EPosModel.None;
        // The model given to Init goes first. Otherwise the record's mode is taken and kept in the
        // field, so later copies and replays use it as well.
        if (hitRotModel_ == EffectContext.ERotModel.None)
            hitRotModel_ = (EffectContext.ERotModel)share.rotMode;
        if (hitRotModel_ != EffectContext.ERotModel.None)
            context.RotModel = hitRotModel_;
    }

    void AddToAllPoints(ZModel model, EffectContext context, string? key)
    {
        var names = ZList<string>.Rent();
        // The comparison with true also catches a model without a ModelGoComp. In each of these
        // cases nothing is played.
        if (model.ModelGoComp?.TryGetMountNamesByKey(key ?? "", ref names) != true || names.Count == 0)
            ZDebug.LogError("Don't Contains point key : {0}", key);
        else
        {
            effectUidList_ ??= ZList<long>.Rent(names.Count);
            foreach (var name in names)
            {
                // Every point needs a context of its own, as each copy has its own number and
                // mount name.
                var copy = EffectContext.Clone(context);
                copy.BindTrans = name;
                Follow(copy);
                effectUidList_.Add(copy.Uid);
                ZEffectManager.Instance.AddEffect(model, copy);
            }
        }
        ZList<string>.Return(ref names!);
        // Only the copies went to the manager, so the pattern is returned here, also when no point
        // was found.
        EffectContext.Return(ref context!);
    }

    /// <summary>
    /// The skill's range is in ten-thousandths: 2500 gives 1.25. A negative one counts as 0, so the
    /// effect is never made smaller.
    /// </summary>
    float WiderBySkill(ZEntity host) => Data.Share.canScale && ShowComp!.Show.Source == EBattleDataType.ESkill
        && host.TempAttrComp?.TryGetTempAttrByType(ETempAttrEffectType.TempAttrSkillHitRange, ETempAttrType.TempAttrSkill, host.GetSkillId(), out var wider) == true
        ? 1 + MathF.Max(0, wider / 10000f) : 1;
}
