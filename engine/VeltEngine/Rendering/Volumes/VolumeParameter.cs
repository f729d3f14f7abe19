namespace VeltEngine;

/// <summary>A setting of a volume. Only overridden ones reach the result.</summary>
public abstract class VolumeParameter
{
    public bool Overridden { get; set; }

    /// <summary>The value was set since it had its default.</summary>
    internal bool IsChanged { get; set; }

    /// <summary>Moves the value towards that of another parameter of the same type.</summary>
    internal abstract void Approach(VolumeParameter target, float t);
    internal abstract void SetTo(VolumeParameter source);
    internal abstract void Override(object? value);

    internal VolumeParameter Clone() => (VolumeParameter)MemberwiseClone();

    /// <summary>What parameters of a type hold; null for a type that is none.</summary>
    internal static Type? ValueTypeOf(Type type)
    {
        for (var at = type; at != null; at = at.BaseType)
            if (at.IsGenericType && at.GetGenericTypeDefinition() == typeof(VolumeParameter<>))
                return at.GetGenericArguments()[0];
        return null;
    }
}

/// <summary>Blends in one step: any share of the target gives the target.</summary>
public class VolumeParameter<T> : VolumeParameter
{
    public VolumeParameter(T value, bool overridden = false)
    {
        this.value = value;
        Overridden = overridden;
    }

    T value;
    public virtual T Value { get => value; set => (this.value, IsChanged) = (value, true); }

    public virtual void Blend(T from, T to, float t) => Value = t > 0 ? to : from;

    internal override void Approach(VolumeParameter target, float t) => Blend(Value, ((VolumeParameter<T>)target).Value, t);
    internal override void SetTo(VolumeParameter source) => Value = ((VolumeParameter<T>)source).Value;

    /// <summary>Sets the value, and has it reach the result.</summary>
    public void Override(T value)
    {
        Value = value;
        Overridden = true;
    }

    internal override void Override(object? value) => Override((T)value!);
}
