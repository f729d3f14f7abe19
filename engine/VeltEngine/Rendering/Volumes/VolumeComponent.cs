using System.Reflection;

namespace VeltEngine;

/// <summary>One group of settings; its parameters are its fields of type <see cref="VolumeParameter"/>.</summary>
public abstract class VolumeComponent : DataAsset
{
    [field: SerializeField] public bool Active { get; set; } = true;

    /// <summary>Of what its volume has.</summary>
    [field: SerializeField] public float ComponentWeight { get; set; } = 1;

    /// <summary>Base classes first, in the order they are written.</summary>
    public IReadOnlyList<VolumeParameter> Parameters => All;
    internal VolumeParameter[] All => field ??= Find();

    VolumeParameter[] Find()
    {
        var types = new Stack<Type>();
        for (var type = GetType(); type != typeof(VolumeComponent) && type != null; type = type.BaseType)
            types.Push(type);
        return [.. types
            .SelectMany(type => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(field => field.FieldType.IsAssignableTo(typeof(VolumeParameter)))
            .OrderBy(field => field.MetadataToken)
            .Select(field => (VolumeParameter)field.GetValue(this)!)];
    }
}
