/*
 * Decides how finely a model is shown, where a greater enum value means a coarser level. The
 * attributes for level and invisibility give lodLimit_, and SetLodLimit loads or unloads the model
 * when that limit leaves or enters ECulling. Within the limit, checkLods rates head and body by
 * their size on the screen, remembers the levels in currentLods_ and switches or unloads the
 * components listed for each.
 */
using DAraz.Timer;
using Orvex.ZUi;
using VeltEngine;

namespace Orvex.ZGame;

// The manager says how fine the model may be at most; within that, head and body follow their size on the screen.
partial class ZModel
{
    const float CHECK_LOD_INTERVAL = 2, LOD_LAST_INTERVAL = 3, HeadRadius = 0.24f, HeadHeight = ZGameConfig.FACE_HEIGHT;

    // All models are seen by the same camera.
    static float s_LastCamFov = 45, s_TanFovSqr = 0.2f;

    readonly EModelLod[] currentLods_ = new EModelLod[(int)EModelLodCheckType.Count];
    EModelLod lodLimit_ = EModelLod.ELod0;
    float lastCheckLodTime_;
    ulong lodUnloadTimer_;
    ZTimerCallback0? unloadCallback_;

    /// <summary>The finest level that the model may show.</summary>
    public EModelLod LodLimit => lodLimit_;
    public bool IsCulled => lodLimit_ == EModelLod.ECulling;

    public EModelLod GetCurrentLod(EModelLodCheckType lodType) =>
        lodType == EModelLodCheckType.ENone || Host == null ? lodLimit_ : Coarser(lodLimit_, currentLods_[(int)lodType]);

    /// <summary>Joins those among whom the levels are shared out.</summary>
    public EModelLod InitLod()
    {
        // A hidden model is not added to the manager and keeps its level, raised to ELod0 if it
        // lies below. The result is written back because WantedLodLimit reads the attribute.
        var level = (EModelLod)GetAttr<int>(EAttrModelType.EModelLod);
        if (Host is { } host)
            level = GetAttr<bool>(EAttrModelType.EModelInvisible)
                ? Coarser(level, EModelLod.ELod0)
                : ZModelLodManager.Instance.AddDisplay(host, this.GetAttrGoRadius(), this.GetAttrGoScaleFinal());
        SetAttr(EAttrModelType.EModelLod, (int)level);
        return level;
    }

    /// <summary>
    /// Sets the field alone: no loading, unloading or event, unlike SetLodLimit.
    /// </summary>
    void initLodLimit() => lodLimit_ = WantedLodLimit;

    // A cutscene shows those that take part in it, hidden or not.
    EModelLod WantedLodLimit => InCutScene || !GetAttr<bool>(EAttrModelType.EModelInvisible) ? (EModelLod)GetAttr<int>(EAttrModelType.EModelLod) : EModelLod.ECulling;

    public void SetLodLimit(EModelLod lod)
    {
        if (lod == lodLimit_)
            return;
        var wasCulled = IsCulled;
        lodLimit_ = lod;
        // Between two visible levels only the field changes; the components follow at a later
        // checkLods.
        if (wasCulled == IsCulled)
            return;
        if (IsCulled)
            Vanish();
        else
        {
            // Vanish has put off an unload, which is carried out before the new load begins.
            if (lodUnloadTimer_ != 0)
                Unload();
            Load(true).Forget();
        }
        Host?.FireEvent(EEventLocalType.LODSwitchVisible, !IsCulled);
    }

    /// <summary>Some kinds of entities take a moment to fade from view.</summary>
    void Vanish()
    {
        if (!Loaded || Host is not { } host || !ZEntityHelper.TryGetDisappearNormalCfg(host, out var show) || show.Time <= 0)
        {
            Unload();
            return;
        }
        // Drops an earlier timer, so that one unload at most is pending. The time is multiplied by
        // 1000 for the timer: 1.5 becomes 1500.
        ZTimer.GloabalTimer.Cancel(ref lodUnloadTimer_);
        lodUnloadTimer_ = ZTimer.GloabalTimer.Schedule(unloadCallback_ ??= Unload, (ulong)(show.Time * 1000));
        ZEntityHelper.AddClientBuff(host, show.BuffId);
    }

    /// <summary>Follows the attributes that say how fine the model may be, and whether it is hidden.</summary>
    internal void ApplyLodLimit() => SetLodLimit(WantedLodLimit);

    public void InCutSceneChanged(bool inCutscene)
    {
        // WantedLodLimit reads InCutScene and not the argument, so the property must hold the new
        // value before this call.
        ApplyLodLimit();
        foreach (var component in compList_)
            if (component is IInCutsceneChanged { } listener && component.IsValid)
                listener.InCutsceneChanged(inCutscene);
    }

    void CheckLodsNowAndThen()
    {
        var isForced = ZModelLodManager.Instance.ForceSwitchLod;
        if (IsPlayer && !isForced)
            return;
        // Moving the stamp along keeps regular checks from coming due until more than 2 seconds
        // after this state ends.
        if (ZUnrealSceneMgr.Instance.IsUnrealSceneState)
            lastCheckLodTime_ = Time.RealtimeSinceStartup;
        if (isForced || Time.RealtimeSinceStartup - lastCheckLodTime_ > CHECK_LOD_INTERVAL)
            checkLods(true);
    }

    /// <param name="switchLodIfChange">false only remembers the levels, for a load to begin with</param>
    void checkLods(bool switchLodIfChange)
    {
        var manager = ZModelLodManager.Instance;
        var (hasSwitched, isBlocked) = (false, false);
        for (var type = EModelLodCheckType.EHead; type < EModelLodCheckType.Count; type++)
        {
            // The limit itself is the target for players, for EUi and while there is no body to
            // measure.
            var target = lodLimit_;
            if (lodLimit_ != EModelLod.EUi && !IsPlayer && ModelGoComp is { } body)
                target = type == EModelLodCheckType.EHead
                    ? getLod(currentLods_[(int)type], body.HeadPos, body.Scale.Y * HeadRadius, type)
                    : getLod(currentLods_[(int)type], body.ChestPos, (body.Height - HeadHeight) * 0.5f * body.Scale.Y, type);
            if (target == currentLods_[(int)type] && !manager.ForceSwitchLod)
                continue;
            // The manager allows no switch now. The old level stays remembered, so the next check
            // finds the same difference again.
            if (switchLodIfChange && !manager.ForceSwitchLod && !manager.CanSwitchLod())
            {
                isBlocked = true;
                continue;
            }
            currentLods_[(int)type] = target;
            if (!switchLodIfChange)
                continue;
            hasSwitched = true;
            // A component is shown only at levels finer than its CullLod; from that level on, or
            // when disabled, it is unloaded.
            foreach (var index in ZModelArchetype.LodCompIndexList[(int)type])
                if (compList_[index] is var component && component.Enabled && target < component.CullLod)
                    component.SwitchLod(target);
                else
                    component.Unload();
        }
        if (hasSwitched && !manager.ForceSwitchLod)
            manager.MarkSwitchLod();
        // After a switch at second 100 the stamp is 103, so the next regular check comes after
        // 105; with no change it comes after 102. If switches were only blocked, the stamp stays
        // and the next call tries again.
        if (hasSwitched || !isBlocked)
            lastCheckLodTime_ = Time.RealtimeSinceStartup + (hasSwitched ? LOD_LAST_INTERVAL : 0);
    }

    EModelLod getLod(EModelLod currentLod, Vector3 pos, float radius, EModelLodCheckType checkType)
    {
        if (ZTransformUtility.ScenceCamera is not { } camera || !camera)
            return EModelLod.ELod0;
        // The tangent is worked out anew only when the camera's angle has changed.
        if (MathF.Abs(camera.FieldOfView - s_LastCamFov) > 0.001f)
        {
            s_LastCamFov = camera.FieldOfView;
            s_TanFovSqr = MathF.Pow(MathF.Tan(s_LastCamFov * 0.5f * Mathf.Deg2Rad), 2);
        }
        // The square of the radius over half the view's extent at that distance, which saves a
        // root. Radius 0.24 at distance 10 and an angle of 60 degrees gives 0.0576 / (100 *
        // 0.333), about 0.0017.
        var size = radius * radius / ((camera.Transform.Position - pos).SquaredLength * s_TanFovSqr);
        var (first, second, third) = ZModelLodManager.Instance.SizeLimits(checkType);
        // Only what is clearly larger becomes finer again, else models on the edge would switch to and fro.
        var lod = EModelLod.ELod0;
        // Each limit that the size does not exceed makes the level one coarser. With limits 0.5,
        // 0.2 and 0.1, a size of 0.3 ends one step above ELod0.
        foreach (var limit in (ReadOnlySpan<float>)[first, second, third])
        {
            if (size > limit)
            {
                // Holds back a change of exactly one step; a model that is two or more levels
                // coarser goes straight to the finer one.
                if (currentLod == lod + 1 && size < limit + ZModelLodManager.LOD_THRESHOLD)
                    lod++;
                break;
            }
            lod++;
        }
        return Coarser(lod, lodLimit_);
    }

    static EModelLod Coarser(EModelLod a, EModelLod b) => a > b ? a : b;
}
