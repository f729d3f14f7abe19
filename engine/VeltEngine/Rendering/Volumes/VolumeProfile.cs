/*
 * Keeps a list of components and finds them by type. Add refuses a second one of a type, but
 * Components hands out the list itself, so callers who edit it must keep that rule.
 */
using System.Diagnostics.CodeAnalysis;

namespace VeltEngine;

/// <summary>The settings of a volume, at most one component of a type.</summary>
public sealed class VolumeProfile : DataAsset
{
    [SerializeField] List<VolumeComponent> components_ = [];

    public List<VolumeComponent> Components => components_;

    /// <summary>
    /// Derived types match too, so Add and Remove also take them into account.
    /// </summary>
    public bool TryGet<T>([NotNullWhen(true)] out T? c) where T : VolumeComponent => (c = components_.OfType<T>().FirstOrDefault()) is not null;

    public T Add<T>() where T : VolumeComponent
    {
        if (TryGet<T>(out _))
            throw new InvalidOperationException($"{Name} has a {typeof(T).Name} already.");
        var component = Activator.CreateInstance<T>();
        components_.Add(component);
        return component;
    }

    /// <summary>The copy has components of its own.</summary>
    internal override VeltObject Duplicate()
    {
        var copy = (VolumeProfile)base.Duplicate();
        // Settings changed in the copy thus leave this profile as it was.
        copy.components_ = components_.ConvertAll(component => Instantiate(component));
        return copy;
    }

    public void Remove<T>() where T : VolumeComponent => components_.RemoveAll(c => c is T);
}
