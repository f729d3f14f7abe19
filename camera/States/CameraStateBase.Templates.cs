/*
 * Keeps the templates of a state and decides in each update which of them run. Register sorts them
 * by id and by trigger; a trigger or an id starts one, and doAddConfig and doRemoveConfig keep
 * runtimeTemplateDict_ and the context's data in step. UpdateTemplates removes, starts and ages
 * them in a set order, and removeInvalidTemplate ends the short ones after the rig has been
 * refreshed. Persistent templates last as long as their trigger and condition, short ones until
 * their duration or stop condition.
 */
using System.Runtime.InteropServices;
using DAraz;
using Orvex.Utility;

namespace Orvex.ZGame;

// The templates of a state: which run, from when, and until when.
partial class CameraStateBase
{
    readonly Dictionary<int, CameraMovementConfig> cameraMovementTemplateDict_ = [];
    readonly Dictionary<ECameraTriggerType, List<CameraMovementConfig>> cameraMovementTriggerTemplateDict_ = [];
    readonly Dictionary<int, RuntimeTemplate> runtimeTemplateDict_ = [];
    /// <summary>
    /// Scratch list of RemoveWhere, reused by each call, so calls must not be nested.
    /// </summary>
    readonly List<int> cacheList_ = [];

    public IReadOnlyDictionary<int, RuntimeTemplate> RuntimeTemplateDict => runtimeTemplateDict_;

    private protected Dictionary<int, RuntimeTemplate> Running => runtimeTemplateDict_;

    /// <summary>
    /// Exit asks this to learn whether templates must be run to their end before the state is left.
    /// </summary>
    bool IsShortTemplateRunning
    {
        get
        {
            foreach (var template in runtimeTemplateDict_.Values)
                if (!IsPersistent(template.Config))
                    return true;
            return false;
        }
    }

    static bool IsPersistent(CameraMovementConfig config) => CameraDefine.PersistTriggerType.Contains(config.contextEvent);

    /// <summary>Of several templates with one id the first counts.</summary>
    void Register(IEnumerable<CameraMovementConfig> configs)
    {
        foreach (var config in configs)
        {
            // Undoes what SwitchCameraTemplate has changed since the last registration.
            config.InnerOpen = config.Open;
            // Without a trigger a template is found by id alone, so ExecuteRecenterById has to
            // start it.
            if (!cameraMovementTemplateDict_.TryAdd(config.id, config) || config.contextEvent == ECameraTriggerType.Null)
                continue;
            if (!cameraMovementTriggerTemplateDict_.TryGetValue(config.contextEvent, out var sameTrigger))
                cameraMovementTriggerTemplateDict_.Add(config.contextEvent, sameTrigger = []);
            sameTrigger.Add(config);
        }
    }

    /// <summary>
    /// Drops everything at once, without OnTemplateRemove and without taking the data out of the
    /// context; RemoveAllTemplates does both.
    /// </summary>
    void Unregister()
    {
        cameraMovementTemplateDict_.Clear();
        cameraMovementTriggerTemplateDict_.Clear();
        runtimeTemplateDict_.Clear();
        transitions_.Clear();
    }

    /// <summary>Runs a template now, if it is switched on and its condition holds.</summary>
    public void ExecuteRecenterById(int id, bool refresh)
    {
        if (!cameraMovementTemplateDict_.TryGetValue(id, out var config) || !config.InnerOpen)
            return;
        if (checkCondition(config, "相机触发表达式不正确，请检查配置 state:{0} id:{1}"))
            doAddConfig(config);
        // Happens even if the condition has failed. Without it the rig shows the change at its
        // next refresh.
        if (refresh)
            refreshCamrig();
    }

    public void StopRecenterById(int id)
    {
        if (!runtimeTemplateDict_.TryGetValue(id, out var template))
            return;
        // Does not switch the template off: if its trigger and condition still hold, the next
        // update starts it again.
        doRemoveConfig(template.Config);
        refreshCamrig();
    }

    /// <summary>A running template that is switched off ends with the next update; switching on runs nothing.</summary>
    public void SwitchCameraTemplate(bool open, int id)
    {
        if (cameraMovementTemplateDict_.TryGetValue(id, out var config))
            config.InnerOpen = open;
    }

    /// <summary>One of the templates that code fills in.</summary>
    public CameraMovementConfig? GetInnerLogicRecenterById(int id)
    {
        // Both ends of the range are allowed. An id outside it, or one this state does not have,
        // is logged and gives null.
        if (id is < CameraDefine.LOGIC_INNER_MIN_ID or > CameraDefine.LOGIC_INNER_MAX_ID)
            ZDebug.LogError("内部逻辑模板id必须在 {0}-{1}", CameraDefine.LOGIC_INNER_MIN_ID, CameraDefine.LOGIC_INNER_MAX_ID);
        else if (cameraMovementTemplateDict_.TryGetValue(id, out var config))
            return config;
        else
            ZDebug.LogError("不存在内置模板 id:{0}", id);
        return null;
    }

    void UpdateTemplates(float deltaTime)
    {
        // Input that has stopped takes its templates along.
        RemoveWhere(static (state, t) => IsPersistent(t.Config) && t.Config.contextEvent > 0 && t.Config.contextEvent != ECameraTriggerType.Tick
            && !state.Context.CameraEventBit[(int)t.Config.contextEvent]);
        Tick(ECameraTriggerType.EarlyTick);
        Context.UpdateDataField(State, ECameraTriggerType.EarlyTick, runtimeTemplateDict_);
        // Lower events go first. BlockEvent is asked before each one, so if it is set on the way,
        // the remaining events are skipped.
        for (var e = 1; e < Context.CameraEventBit.Length; e++)
            if (Context.CameraEventBit[e] && !Context.BlockEvent)
                ProcessTrigger((ECameraTriggerType)e);
        // Conditions may have changed through the events above, so they are asked again before
        // time is added and the data is updated.
        RemoveWhere(static (state, t) => IsPersistent(t.Config) && t.Config.contextEvent > 0 && !state.Holds(t.Config));
        foreach (var id in runtimeTemplateDict_.Keys)
            CollectionsMarshal.GetValueRefOrNullRef(runtimeTemplateDict_, id).CostTime += deltaTime;
        Context.UpdateDataField(State, ECameraTriggerType.Tick, runtimeTemplateDict_);
        Tick(ECameraTriggerType.LateTick);
        Context.UpdateDataField(State, ECameraTriggerType.LateTick, runtimeTemplateDict_);
    }

    void Tick(ECameraTriggerType trigger)
    {
        ProcessTrigger(trigger);
        // A second pass, because ProcessTrigger only starts templates and leaves those running
        // whose condition no longer holds.
        foreach (var config in TemplatesOf(trigger))
            if (runtimeTemplateDict_.ContainsKey(config.id) && !Holds(config))
                doRemoveConfig(config);
    }

    /// <summary>
    /// A short template is not asked for its start condition again. With a duration of 0.05 and
    /// updates of 0.02 it reaches 0.06 in the third update and ends there, after its last step was
    /// applied.
    /// </summary>
    void removeInvalidTemplate() => RemoveWhere(static (state, t) => IsPersistent(t.Config) ? !state.Holds(t.Config)
        : !t.Config.InnerOpen || t.CostTime >= t.Config.duration || state.IsToldToStop(t.Config));

    void RemoveAllTemplates() => RemoveWhere(static (_, _) => true);

    /// <summary>
    /// Collects the ids first, so that removing does not disturb the walk. An OnTemplateRemove that
    /// itself ends another template on the list would make the lookup below fail.
    /// </summary>
    void RemoveWhere(Func<CameraStateBase, RuntimeTemplate, bool> isOver)
    {
        cacheList_.Clear();
        foreach (var (id, template) in runtimeTemplateDict_)
            if (isOver(this, template))
                cacheList_.Add(id);
        foreach (var id in cacheList_)
            doRemoveConfig(runtimeTemplateDict_[id].Config);
    }

    void ProcessTrigger(ECameraTriggerType trigger)
    {
        foreach (var config in TemplatesOf(trigger))
            if (Holds(config))
                doAddConfig(config);
    }

    List<CameraMovementConfig> TemplatesOf(ECameraTriggerType trigger) => cameraMovementTriggerTemplateDict_.GetValueOrDefault(trigger, none);

    /// <summary>
    /// Shared by all states for triggers without templates, so nothing may be added to it.
    /// </summary>
    static readonly List<CameraMovementConfig> none = [];

    void doAddConfig(CameraMovementConfig config)
    {
        // Done before the template's own data goes in, so the cache holds the values from before
        // this start.
        if (config.CacheMemberList is { } cached)
            foreach (var item in cached)
                Context.SetCacheValue(item.Key, Context.GetContextMember(item.ContextMember));
        // A template that is already running starts over, with its time at 0.
        runtimeTemplateDict_[config.id] = new(config, 0);
        Context.AddConfigData(State, config, runtimeTemplateDict_);
        AddRecenter(config);
    }

    /// <summary>
    /// The hook and the context come first, as both may still need the entry in the dictionary.
    /// </summary>
    void doRemoveConfig(CameraMovementConfig config)
    {
        OnTemplateRemove(config);
        Context.RemoveConfigData(State, config, runtimeTemplateDict_);
        runtimeTemplateDict_.Remove(config.id);
    }

    bool Holds(CameraMovementConfig config) => config.InnerOpen && checkCondition(config, "相机触发条件表达式不正确，请检查配置 state:{0} id:{1}");

    /// <summary>
    /// No condition counts as fulfilled, but one that cannot be calculated does not, so a faulty
    /// template does not start.
    /// </summary>
    bool checkCondition(CameraMovementConfig config, string fault) =>
        config.Condition is not { Count: > 0 } || Calculator.TryCalculate(config.Condition, fault, State, config.id, out var value) && IsTrue(value);

    /// <summary>
    /// The other way round: without a stop condition, or with a faulty one, nothing is told to
    /// stop, and the duration decides.
    /// </summary>
    bool IsToldToStop(CameraMovementConfig config) =>
        config.StopCondition is { Count: > 0 } && Calculator.TryCalculate(config.StopCondition, "相机结束条件表达式不正确，请检查配置 state:{0} id:{1}", State, config.id, out var value)
        && IsTrue(value);

    /// <summary>
    /// Anything but zero is a yes, so 0.5 and -1 count as well as 1.
    /// </summary>
    static bool IsTrue(float value) => !ZMathExtension.FloatEquals(value, 0);
}
