/*
 * Works out which breakable things the player still has to find and, while he uses insight, points
 * him to the nearest. OnPivotDataChange sorts the remaining places by scene, and SetCheckTag
 * switches the checks on if the current scene has some. Update then measures twice a second and
 * keeps the outcome in ResultState, which OnInsightChange reads to choose between light, tip and
 * nothing. Entering a visual layer drops it all, and leaving one builds the lists anew.
 */
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Leads a player who uses insight to the nearest thing he has yet to break for a pivot.</summary>
public sealed partial class PivotGuideComp : ZComponent, IUpdate, ISceneLifecycle
{
    /// <summary>
    /// A UId holds scene and thing in one number: 70000012 is thing 12 of scene 7.
    /// </summary>
    const int TABLE_ID_OFFSET = 10_000_000, LookAroundTip = 16004011;
    const float CHECK_INTERVAL = 0.5f;

    readonly Dictionary<int, List<PivotCheckData>> unlockPivotDict_ = [];
    readonly ZEventHandler onInsightChange_, onPivotDataChange_;
    readonly ZEventHandler<int> onVisualLayerChangeEvent_;

    /// <summary>Where the player stood at the last look.</summary>
    internal PivotGuideState ResultState;

    double lastCheckTime_;
    bool isCheckStart_;
    /// <summary>
    /// The goal of the light, written by CalDistance for an outer circle and read by the effects
    /// each frame.
    /// </summary>
    Vector3 curPivotPos_;

    public PivotGuideComp()
    {
        onInsightChange_ = new(OnInsightChange);
        onPivotDataChange_ = new(OnPivotDataChange);
        onVisualLayerChangeEvent_ = new(OnVisualLayerChange);
    }

    static Global Global => ZGlobalMgr<Global>.Instance;

    /// <summary>
    /// A missing player counts as being in a layer, which keeps the lists and the insight check
    /// from running without one.
    /// </summary>
    static bool IsPlayerInLayer => ZEntityMgr.Instance.PlayerEnt is not { } player || player.GetAttr<int>(EAttrType.AttrVisualLayerUid) >= 1;

    public override void OnCreate()
    {
        ZWorld.Instance.RegWorldEvent(EEventLocalType.PlayerInsightAttrChange, onInsightChange_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.PivotDataChange, onPivotDataChange_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.VisualLayerChange, onVisualLayerChangeEvent_);
    }

    public override void OnDestroy()
    {
        ResetState();
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.PlayerInsightAttrChange, onInsightChange_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.PivotDataChange, onPivotDataChange_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.VisualLayerChange, onVisualLayerChangeEvent_);
    }

    /// <summary>
    /// The lists stay, since they cover all scenes; OnEnterScene only has to look whether the new
    /// one has places left.
    /// </summary>
    public void OnLeaveScene() => isCheckStart_ = false;

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId)
    {
        // Forgets the circle of the last scene, so that insight used before the first measurement
        // shows nothing.
        ResultState = PivotGuideState.None;
        SetCheckTag(sceneId);
    }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    public void Update(float deltaTime)
    {
        // On entities other than the player's own the component stays idle. While checks are off,
        // the effects neither move nor count down.
        if (!isCheckStart_ || Host != ZEntityMgr.Instance.PlayerEnt)
            return;
        UpdateEffects(deltaTime);
        if (Time.NowDouble - lastCheckTime_ < CHECK_INTERVAL)
            return;
        lastCheckTime_ = Time.NowDouble;
        CalDistance();
    }

    internal void OnReceiveConditionEvent(EGlobalConditionType type)
    {
        // A new level can meet a TriggerCondition that failed before, so the lists are built
        // again.
        if (type == EGlobalConditionType.GlobalConditionTypeUserLevel)
            OnPivotDataChange();
    }

    /// <summary>Finds anew what is left to break, in all scenes.</summary>
    void OnPivotDataChange()
    {
        // The lists are emptied but kept under their scenes, which is why SetCheckTag tests the
        // count and not just the key.
        foreach (var points in unlockPivotDict_.Values)
            points.Clear();
        // Stays off if the player is in a layer, as the method then returns before SetCheckTag.
        isCheckStart_ = false;
        if (IsPlayerInLayer)
            return;
        // A place counts if its pivot is in the player's data, the thing is not among that pivot's
        // broken points, and its interaction exists and may be used now. Without character data
        // the lists stay empty.
        if (Host.PureComponents.Get<CharDataComponent>().Data?.Pivot?.Pivots is { } pivots)
            foreach (var thing in SceneObjectEntityGlobalTableBase.Rows.Values)
                if (SettingOffTableBase.Rows.TryGetValue(thing.Id, out var row, false)
                    && pivots.TryGetValue(row.PivotId, out var pivot) && !pivot.BreakPoint.Contains(thing.UId % TABLE_ID_OFFSET)
                    && ZInteractionMgr.Instance.TryGetInteractionConfig(row.InteractionTemplate, out var use)
                    && ZConditionMgr.Instance.CheckConditions(use.TriggerCondition, 0, false))
                    PointsOf(thing.UId / TABLE_ID_OFFSET).Add(new(row.RemindRadius.X, row.RemindRadius.Y, new(thing.Position[0], thing.Position[1], thing.Position[2])));
        SetCheckTag(SceneMgr.Instance.SceneId);
    }

    /// <summary>
    /// Creates the scene's list on first use, so the caller can add to it directly.
    /// </summary>
    internal List<PivotCheckData> PointsOf(int scene) => unlockPivotDict_.TryGetValue(scene, out var points) ? points : unlockPivotDict_[scene] = [];

    void SetCheckTag(int sceneId) => isCheckStart_ = unlockPivotDict_.TryGetValue(sceneId, out var points) && points.Count > 0;

    /// <summary>The nearest of those in whose circles the player stands counts.</summary>
    void CalDistance()
    {
        // Between two scenes there is none.
        if (Host.Model is not { } model || !unlockPivotDict_.TryGetValue(SceneMgr.Instance.SceneId, out var points))
            return;
        var (state, nearest) = (PivotGuideState.None, float.MaxValue);
        foreach (var point in points)
        {
            // Distances are compared as squares, so the radii are squared as well and no root is
            // needed.
            var distance = (point.Position - model.GetAttrGoPosition()).SquaredLength;
            if (distance >= nearest)
                continue;
            // With radii 5 and 20, a place 10 away gives 100, which is not below 25 but below 400:
            // Outer. At exactly 20 it is outside. A place outside its own circles does not become
            // nearest, so it cannot hide a farther one whose circle is wider.
            if (distance < point.InnerRadius * point.InnerRadius)
                state = PivotGuideState.Inner;
            else if (distance < point.OuterRadius * point.OuterRadius)
                (state, curPivotPos_) = (PivotGuideState.Outer, point.Position);
            else
                continue;
            nearest = distance;
        }
        // curPivotPos_ is already updated here, so a light that is showing turns to a new nearest
        // place even if the state stays Outer.
        if (state == ResultState)
            return;
        ResultState = state;
        // Ends the light on leaving the outer circle, inwards or outwards. Coming into it starts
        // nothing until insight is used.
        if (state != PivotGuideState.Outer)
            StopLeading();
    }

    /// <summary>Only insight used within a circle shows something, not to enter one.</summary>
    void OnInsightChange()
    {
        if (IsPlayerInLayer)
            return;
        var isInsight = Host.GetAttr<int>(EAttrType.AttrInsightFlag) > 0;
        // In the outer circle the end of insight does nothing here, and a light already lit runs
        // out by its own time.
        if (ResultState != PivotGuideState.Outer)
        {
            if (isInsight && ResultState == PivotGuideState.Inner)
                CallLuaBridge.ShowTips(LookAroundTip);
            StopLeading();
        }
        else if (isInsight)
            Lead();
    }

    void OnVisualLayerChange(int layerUid)
    {
        // OnPivotDataChange asks the player's attribute again instead of trusting layerUid, so the
        // lists are filled only if that too says he is out of the layer.
        if (layerUid < 1)
            OnPivotDataChange();
        else
            ResetState();
    }

    void ResetState()
    {
        // Drops the scenes with their lists, so checks stay off until OnPivotDataChange has run
        // again.
        unlockPivotDict_.Clear();
        isCheckStart_ = false;
        ClearEffects();
    }
}
