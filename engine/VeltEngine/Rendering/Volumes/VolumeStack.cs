/*
 * Keeps two instances of each component type: a result to blend into and one that holds the
 * defaults. For each viewer Reset must run first, then Apply once per volume, each blending over
 * what the earlier ones left, so later calls weigh more.
 */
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
        {
            var parameters = result.All;
            // Both instances have the same type, so the same index is the same parameter.
            for (var i = 0; i < parameters.Length; i++)
                if (parameters[i] is { IsChanged: true } or { Overridden: true })
                {
                    parameters[i].SetTo(defaults.All[i]);
                    // Cleared after SetTo, which assigns Value and so raises IsChanged.
                    parameters[i].Overridden = parameters[i].IsChanged = false;
                }
        }
    }

    internal void Apply(VolumeProfile profile, float weight)
    {
        foreach (var component in profile.Components)
        {
            if (!component.Active)
                continue;
            var (result, parameters) = (Get(component.GetType()).All, component.All);
            for (var i = 0; i < parameters.Length; i++)
                if (parameters[i].Overridden)
                {
                    // From 0, a target of 10 at 0.5 gives 5; a second volume with 20 at 0.5 then
                    // gives 12.5.
                    result[i].Approach(parameters[i], weight * component.ComponentWeight);
                    result[i].Overridden = true;
                }
        }
    }
}
