namespace VeltEngine;

public partial class VeltObject
{
    /// <summary>
    /// Copies a template, a live object with all below it, or a data asset. The copy wakes below its parent before this returns.
    /// For a component the copy's own one is returned.
    /// </summary>
    public static T Instantiate<T>(T original, Transform? parent = null, bool worldStays = false) where T : VeltObject
    {
        if (NodeOf(original) is not { } node)
            return (T)original.Duplicate();
        var copier = new HierarchyCopier(node);
        if (worldStays)
            copier.PlaceInWorld(node.Transform.Position, node.Transform.Rotation, parent);
        else
            copier.Place(parent);
        return (T)copier.Finish(original);
    }

    public static T Instantiate<T>(T original, Vector3 pos, Quaternion rot, Transform? parent = null) where T : VeltObject
    {
        if (NodeOf(original) is not { } node)
            throw new ArgumentException($"{original} has no place in the world.");
        var copier = new HierarchyCopier(node);
        copier.PlaceInWorld(pos, rot, parent);
        return (T)copier.Finish(original);
    }

    /// <summary>Copies the object in a later frame. Places are in the world; without them the template's own stays.</summary>
    public static InstantiateOperation InstantiateAsync(Scenode original, Transform? parent, Vector3? pos = null, Quaternion? rot = null) =>
        new(original, parent, pos, rot);

    /// <summary>Copies an object that is no part of a scene.</summary>
    internal virtual VeltObject Duplicate() => throw new ArgumentException($"{this} cannot be copied.");

    static Scenode? NodeOf(VeltObject original) =>
        original ? original as Scenode ?? (original as Component)?.Scenode : throw new ArgumentNullException(nameof(original), "The object to copy is gone.");
}
