/*
 * Moves Value towards what the winner in dataMixer_ wants. Add and Remove change the entries and,
 * where the winner is concerned, have Plan lay a transition from the present Value; Update then
 * lets Refresh read that transition at the template's curve value. Plan leaves the target in
 * cacheTargetValue_, against which Refresh measures later movement. A template answers to just one
 * of the turns EarlyTick, Tick and LateTick, so Update has to be called for each of them.
 */
using VeltEngine;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>A number of the camera that follows the strongest open template, along its curve.</summary>
public sealed class DataFloatField(EFieldFlag flag)
{
    DataMixer<float> dataMixer_;
    FloatTransition transition_;
    float cacheTargetValue_;

    /// <summary>What the camera uses now.</summary>
    public float Value { get; set; }

    /// <summary>What the strongest template wants now; null for a broken formula.</summary>
    public float? RealTimeTargetValue => CameraDefine.TryTarget(dataMixer_, out var target) ? target : null;

    public DataMixer<float> DataMixer => dataMixer_;
    public int Count => dataMixer_.DataList.Count;
    /// <summary>
    /// The mixer here is made without notCache and keeps its last winner after removal; DontCache
    /// is what ends its use.
    /// </summary>
    public bool IsUse => (Has(EFieldFlag.DontCache) ? Count > 0 : true) && dataMixer_.IsUse;

    public void Add(int id, int priority, in ConfigItem<float> configItem, in RuntimeTemplate template)
    {
        dataMixer_.Add(new(id, priority, configItem.CalculatorExpression, configItem.Value, true));
        if (dataMixer_.OriginId == id)
            Plan(template, 0);
    }

    public void Remove(int id, int priority, in ConfigItem<float> configItem, Dictionary<int, RuntimeTemplate> templateDict)
    {
        // Read before the removal, which may already put another winner in its place.
        var winner = dataMixer_.OriginId;
        dataMixer_.Remove(new(id, priority, configItem.CalculatorExpression, configItem.Value, true));
        if (winner == id && Count > 0 && templateDict.TryGetValue(dataMixer_.Id, out var template))
            Plan(template, 0);
    }

    public void RemoveAll()
    {
        dataMixer_.RemoveAll();
        transition_.Stay(0);
    }

    /// <summary>Templates have their turn before the events, with them or after all others.</summary>
    public void Update(ECameraTriggerType turn, Dictionary<int, RuntimeTemplate> templateDict)
    {
        if (!dataMixer_.IsUse || !templateDict.TryGetValue(dataMixer_.Id, out var template))
            return;
        var own = template.Config.contextEvent is ECameraTriggerType.EarlyTick or ECameraTriggerType.LateTick ? template.Config.contextEvent : ECameraTriggerType.Tick;
        if (own == turn)
            Refresh(template);
    }

    void Refresh(in RuntimeTemplate template)
    {
        // A broken formula leaves Value where it is.
        if ((template.Config.RealTimeDiff || !Has(EFieldFlag.CacheTarget) ? RealTimeTargetValue : cacheTargetValue_) is not { } target)
            return;
        // The target has moved: the new way starts at the curve value of one frame ago, so that
        // this frame already covers a step of it.
        if (template.Config.RealTimeDiff && !ZMathExtension.FloatEquals(target, cacheTargetValue_))
            Plan(template, Time.DeltaTime);
        if (ZMathExtension.FloatEquals(template.Config.duration, 0))
            Value = target;
        else if (Has(EFieldFlag.IsAngle))
        {
            var share = Mathf.Clamp01(template.CurveValue);
            // Adds what the target has turned since Plan: from 350 to 10 is 20 degrees, so half
            // way along the curve adds 10.
            Value = transition_.At(share) + share * Mathf.DeltaAngle(cacheTargetValue_, target);
        }
        else
            Value = transition_.At(template.CurveValue);
    }

    void Plan(in RuntimeTemplate template, float offset)
    {
        if (RealTimeTargetValue is not { } target)
            return;
        // Kept as the formula gives it, before the turn below: Refresh compares the two, and 370
        // in place of 10 would count as movement.
        cacheTargetValue_ = target;
        // The shorter way round, also where the curve has begun.
        if (Has(EFieldFlag.IsAngle))
            target = Value + Mathf.DeltaAngle(Value, target);
        var curveValue = template.CurveValueWithOffset(offset);
        // At the end of the curve FloatTransition.Plan would hold the present value; an angle goes
        // to its target instead.
        if (Has(EFieldFlag.Immediately) || Has(EFieldFlag.IsAngle) && ZMathExtension.FloatEquals(curveValue, 1))
            transition_.Stay(target);
        else
            transition_.Plan(target, Value, template.Config.duration, curveValue);
        if (Has(EFieldFlag.Immediately))
            Value = target;
    }

    bool Has(EFieldFlag wanted) => (flag & wanted) != 0;
}
