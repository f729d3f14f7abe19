namespace QJX.TimeLine;

/// <summary>A value that a clip may set, and what counts while it does not.</summary>
[Serializable]
public struct EffectParameter<T>(T value, T defaultValue, bool state)
{
    public bool state_ = state;
    public T value_ = value, defaultValue = defaultValue;

    public readonly bool State => state_;
    public readonly T Value => state_ ? value_ : defaultValue;

    public void OverrideState(bool state) => state_ = state;
    public void OverrideValue(T value) => value_ = value;
}
