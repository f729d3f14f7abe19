using System.Globalization;
using Halvor.Rendering;
using VeltEngine;

namespace Cutscene;

/// <summary>One setting of the land, with its value as text.</summary>
[Serializable]
public sealed class EnvParameter
{
    static readonly Dictionary<string, Action<FarshoreEnvRecordConfig, Vector4>?> setters = [];

    /// <summary>What the weather calls the settings of the vignette. Those of other volumes have one name.</summary>
    static readonly Dictionary<string, (string First, string? Second)> vignette = new(EnvFields.Vignette.Select(names => names.Split('>'))
        .Select(names => KeyValuePair.Create(names[1], (names[0], (string?)null))))
    {
        ["topRange"] = ("vignetteTopRangeStart", "vignetteTopRangeEnd"), ["bottomRange"] = ("vignetteBottomRangeStart", "vignetteBottomRangeEnd"),
    };

    public EVolumeType VolumeType;

    /// <summary>As the volume calls it.</summary>
    public string? ParameterName;
    /// <summary>As the weather calls it; the second is the upper end of a range.</summary>
    public string? LabelName, SecLabelName;
    public EValueType ValueType;
    public string? Value;

    /// <summary>Numbers follow the curve through the clip. Those that are set once always do.</summary>
    public bool EnableCurve;
    public KeyframeCurve Curve = KeyframeCurve.Linear(0, 1, 1, 1);

    /// <summary>Null for a text that is no value. A colour has four numbers, or digits as in a web page.</summary>
    internal Vector4? Parsed
    {
        get
        {
            if (ValueType == EValueType.BOOL)
                return bool.TryParse(Value, out var on) ? new(on ? 1 : 0, 0) : null;
            if (ValueType == EValueType.ANIMATIONCURVE || string.IsNullOrEmpty(Value))
                return null;
            var parts = Value.Split(',');
            if (ValueType == EValueType.COLOR && parts.Length == 1)
                return Color.TryParseHtml("#" + Value, out var color) ? color : null;
            if (parts.Length != (ValueType == EValueType.COLOR ? 4 : ValueType == EValueType.FLOATRANGE ? 2 : 1))
                return null;
            Span<float> numbers = stackalloc float[4];
            for (var i = 0; i < parts.Length; i++)
                if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                    return null;
            return new(numbers[0], numbers[1], numbers[2], numbers[3]);
        }
    }

    (string? First, string? Second) Fields => !string.IsNullOrEmpty(LabelName) || string.IsNullOrEmpty(ParameterName) ? (LabelName, SecLabelName)
        : VolumeType != EVolumeType.ZVignetteVolume ? (ParameterName, null) : vignette.GetValueOrDefault(ParameterName);

    bool IsNumber => ValueType is EValueType.INT or EValueType.FLOAT or EValueType.CLAMPEDFLOAT;

    internal Vector4 At(Vector4 value, float progress) => IsNumber ? value * Curve.Evaluate(progress) : value;

    internal void Set(FarshoreEnvRecordConfig weather, Vector4 value, float progress)
    {
        var (first, second) = Fields;
        Set(first, EnableCurve ? At(value, progress) : value);
        if (ValueType == EValueType.FLOATRANGE)
            Set(second, new(value.Y, 0));

        void Set(string? name, Vector4 number)
        {
            if (string.IsNullOrEmpty(name))
                return;
            if (!setters.TryGetValue(name, out var setter))
                setters.Add(name, setter = FieldMap.Setter<FarshoreEnvRecordConfig>(name));
            setter?.Invoke(weather, number);
        }
    }
}
