namespace VeltEngine;

/// <summary>The blended settings at one viewer, with an instance of every component type that is asked for.</summary>
public sealed class VolumeStack
{
    readonly Dictionary<Type, (VolumeComponent Result, VolumeComponent Defaults)> components = [];

    public T Get<T>() where T : VolumeComponent => (T)Get(typeof(T));

    internal VolumeComponent Get(Type type)
    {
        if (!components.TryGetValue(type, out var pair))
            components[type] = pair = ((VolumeComponent)Activator.CreateInstance(type)!, (VolumeComponent)Activator.CreateInstance(type)!);
        return pair.Result;
    }

    /// <summary>No parameter counts as overridden until a volume in effect sets it.</summary>
    internal void Reset()
    {
        foreach (var (result, defaults) in components.Values)
            for (var i = 0; i < result.Parameters.Count; i++)
            {
                result.Parameters[i].SetTo(defaults.Parameters[i]);
                result.Parameters[i].Overridden = false;
            }
    }

    internal void Apply(VolumeProfile profile, float weight)
    {
        foreach (var component in profile.Components)
        {
            if (!component.Active)
                continue;
            var result = Get(component.GetType());
            for (var i = 0; i < result.Parameters.Count; i++)
                if (component.Parameters[i].Overridden)
                {
                    result.Parameters[i].Approach(component.Parameters[i], weight * component.ComponentWeight);
                    result.Parameters[i].Overridden = true;
                }
        }
    }
}
