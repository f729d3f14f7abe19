using DAraz;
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

    public DataMixer<float> DataMixer => dataMixer_;
    public int Count => dataMixer_.DataList.Count;
    public bool IsUse => (Has(EFieldFlag.DontCache) ? Count > 0 : true) && dataMixer_.IsUse;
    public float RealTimeTargetValue => CameraDefine.TargetOf(dataMixer_);

    public void Add(int id, int priority, in ConfigItem<float> configItem, in RuntimeTemplate template)
    {
        dataMixer_.Add(new(id, priority, configItem.CalculatorExpression, configItem.Value, true));
        if (dataMixer_.OriginId == id)
            Guarded(template, static (field, template) => field.Plan(template, 0));
    }

    public void Remove(int id, int priority, in ConfigItem<float> configItem, Dictionary<int, RuntimeTemplate> templateDict)
    {
        var winner = dataMixer_.OriginId;
        dataMixer_.Remove(new(id, priority, null, 0, true));
        if (winner == id && Count > 0 && templateDict.TryGetValue(dataMixer_.Id, out var template))
            Guarded(template, static (field, template) => field.Plan(template, 0));
    }

    public void RemoveAll()
    {
        dataMixer_.RemoveAll();
        transition_.Init = 0;
    }

    /// <summary>Templates have their turn before the events, with them or after all others.</summary>
    public void Update(ECameraTriggerType turn, Dictionary<int, RuntimeTemplate> templateDict)
    {
        if (!dataMixer_.IsUse || !templateDict.TryGetValue(dataMixer_.Id, out var template))
            return;
        var own = template.Config.contextEvent is ECameraTriggerType.EarlyTick or ECameraTriggerType.LateTick ? template.Config.contextEvent : ECameraTriggerType.Tick;
        if (own == turn)
            Guarded(template, static (field, template) => field.Refresh(template));
    }

    void Refresh(in RuntimeTemplate template)
    {
        var target = Has(EFieldFlag.CacheTarget) && !template.Config.RealTimeDiff ? cacheTargetValue_ : RealTimeTargetValue;
        if (template.Config.RealTimeDiff && !ZMathExtension.FloatEquals(target, cacheTargetValue_))
            Plan(template, Time.DeltaTime);
        if (!ZMathExtension.FloatEquals(template.Config.duration, 0))
            target = Has(EFieldFlag.IsAngle)
                ? transition_.Init + Mathf.Clamp01(template.CurveValue) * Mathf.DeltaAngle(transition_.Init, target)
                : transition_.At(template.CurveValue);
        Value = target;
    }

    void Plan(in RuntimeTemplate template, float offset)
    {
        cacheTargetValue_ = RealTimeTargetValue;
        if (Has(EFieldFlag.Immediately))
        {
            transition_ = new() { Init = cacheTargetValue_ };
            Value = cacheTargetValue_;
        }
        else
            transition_.Plan(cacheTargetValue_, Value, template.Config.duration, template.CurveValueWithOffset(offset));
    }

    void Guarded(in RuntimeTemplate template, Action<DataFloatField, RuntimeTemplate> work)
    {
        try
        {
            work(this, template);
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException)
        {
            ZDebug.LogError("相机运算表达式不正确，请检查配置 state:{0} id:{1}", CameraManager.Instance.CurrentState.ToString(), dataMixer_.Id);
        }
    }

    bool Has(EFieldFlag wanted) => (flag & wanted) != 0;
}
