namespace Orvex.ZGame;

/// <summary>What all of the camera shares: addresses, ids, and how a number follows the open templates.</summary>
public static partial class CameraDefine
{
    /// <summary>So close an easing counts as finished.</summary>
    public const float LERP_FINSH_VALUE = 0.001f;

    /// <summary>How far the point looked at may be from the one followed.</summary>
    public const float FOCUS_RANGE = 0.8f;

    public const int LOGIC_INNER_MIN_ID = 10000, LOGIC_INNER_MAX_ID = 10999, LOGIC_INNER_ROT_SET_ID = 10999;

    public const string CAMERA_TMPLET = "camera/camera";
    public const string GET_CAMERA_ASSET_DENSE_PACK = "bin/camera/camera_dense_pack";

    /// <summary>Templates of these triggers run as long as their condition holds.</summary>
    public static HashSet<ECameraTriggerType> PersistTriggerType { get; internal set; } = [];

    public static Vector3 To2D(Vector3 v) => new(v.X, 0, v.Z);

    /// <summary>What the strongest template wants now. A broken formula wants nothing.</summary>
    public static bool TryTarget(in DataMixer<float> mixer, out float target)
    {
        target = mixer.PrimitiveValue;
        return !mixer.IsExpression || mixer.TryCalculate(out target);
    }

    /// <summary>A new winner takes over from the present value.</summary>
    public static void AddFloatTemplate(int id, int priority, in ConfigItem<float> configItem, Dictionary<int, RuntimeTemplate> templateDict,
        float value, ref DataMixer<float> dataMixer, ref FloatTransition transition)
    {
        dataMixer.Add(new(id, priority, configItem.CalculatorExpression, configItem.Value, true));
        if (dataMixer.OriginId == id && templateDict.TryGetValue(id, out var template) && TryTarget(dataMixer, out var target))
            transition.Plan(target, value, template.Config.duration, template.CurveValue);
    }

    /// <inheritdoc cref="AddFloatTemplate"/>
    public static void RemoveFloatTemplate(int id, int priority, in ConfigItem<float> configItem, Dictionary<int, RuntimeTemplate> templateDict,
        float value, ref DataMixer<float> dataMixer, ref FloatTransition transition)
    {
        var winner = dataMixer.OriginId;
        dataMixer.Remove(new(id, priority, null, 0, true));
        if (winner == id && dataMixer.DataList.Count > 0 && templateDict.TryGetValue(dataMixer.Id, out var template) && TryTarget(dataMixer, out var target))
            transition.Plan(target, value, template.Config.duration, template.CurveValue);
    }
}
