using System.Globalization;

namespace Orvex.ZGame;

/// <summary>What the authors wrote about one event of a stage, by name. Asking for what must be there and is not throws.</summary>
public sealed class StageEventParams(string? eventName)
{
    readonly Dictionary<string, string?> values_ = [];

    public string? EventName => eventName;

    public string? this[string key]
    {
        get => values_.TryGetValue(key, out var value) ? value : throw new KeyNotFoundException($"event {eventName} has no {key}");
        set => values_[key] = value;
    }

    public bool Has(string key) => values_.ContainsKey(key);

    /// <summary>0 for what is no number.</summary>
    public float Float(string key) => TryParse(this[key], out float value) ? value : 0;

    public float Float(string key, float absent) => Has(key) ? Float(key) : absent;

    public int Int(string key, int absent) => !Has(key) ? absent : TryParse(this[key], out int value) ? value : 0;

    public bool Bool(string key) => bool.TryParse(this[key], out var value) && value;

    public bool Bool(string key, bool absent) => Has(key) ? Bool(key) : absent;

    public T Enum<T>(string key) where T : struct, Enum => System.Enum.TryParse<T>(this[key], out var value) ? value : default;

    /// <summary>Three numbers that count only together.</summary>
    public Vector3 Vector(string x, string y, string z) =>
        Has(x) && Has(y) && Has(z) && TryParse(this[x], out float a) && TryParse(this[y], out float b) && TryParse(this[z], out float c) ? new(a, b, c) : default;

    public static bool TryParse<T>(string? text, out T value) where T : struct, ISpanParsable<T> =>
        T.TryParse(text, CultureInfo.InvariantCulture, out value!);
}
