/*
 * Copies in steps that are joined by Twin, the link from a part of the original to its
 * counterpart. The constructor builds the bare tree, then copies the stored fields when the twins
 * exist. The caller places the copy with Place or PlaceInWorld and calls Finish last, once, as it
 * clears the twins and wakes the copy.
 */
namespace VeltEngine;

/// <summary>
/// Copies a scene object with all below it. Every object and component of the copy exists, with its stored fields set, before
/// anything wakes.
/// </summary>
readonly struct HierarchyCopier
{
    readonly Scenode copy;

    public HierarchyCopier(Scenode original)
    {
        var parts = Activation.Collect(original);
        // Runs for the whole tree before a field is read, just as AfterLoad waits until the fields
        // of the whole copy are set.
        foreach (var part in parts)
            (part as IStoredCallbacks)?.BeforeStore();
        try
        {
            copy = Construct(original);
            copy.Name += "(Clone)";
            foreach (var part in parts)
                part.Class.Stored.Copy(part, part.Twin!);
            foreach (var part in parts)
                (part.Twin as IStoredCallbacks)?.AfterLoad();
        }
        catch
        {
            // No Finish follows a failure, so the twins set so far are cleared here.
            ForgetTwins(original);
            throw;
        }
        Activation.Return(parts);
    }

    public void Place(Transform? parent) => copy.Transform.Link(parent);

    public void PlaceInWorld(Vector3 position, Quaternion rotation, Transform? parent)
    {
        copy.Transform.Link(parent);
        copy.Transform.SetPositionAndRotation(position, rotation);
    }

    /// <summary>Wakes the copy and returns the counterpart of a part of the original.</summary>
    public VeltObject Finish(VeltObject part)
    {
        // The twin is read before it is cleared, and cleared before the copy wakes, since waking
        // may run code that copies the same original again. The part must be the copied object or
        // a component on it: clearing starts there and goes down.
        var result = part.Twin!;
        ForgetTwins(part as Scenode ?? ((Component)part).Scenode);
        copy.RefreshActive();
        return result;
    }

    static Scenode Construct(Scenode original)
    {
        var from = original.Transform;
        var copy = new Scenode(original.Name, from is RectTransform, original.Components.Length)
        {
            Layer = original.Layer, Tag = original.Tag, ActiveSelf = original.ActiveSelf, HideFlags = original.HideFlags,
        };
        original.Twin = copy;
        from.Twin = copy.Transform;
        copy.Transform.CopyPose(from);
        // The first component is the transform, which the new object already has.
        foreach (var component in original.Components[1..])
        {
            var twin = component.Class.Create();
            component.Twin = twin;
            copy.Attach(twin);
        }
        copy.Transform.ReserveChildren(from.ChildCount);
        foreach (var child in from.Children.Span)
            Construct(child.Scenode).Transform.Link(copy.Transform);
        return copy;
    }

    static void ForgetTwins(Scenode original)
    {
        original.Twin = null;
        foreach (var component in original.Components)
            component.Twin = null;
        foreach (var child in original.Transform.Children.Span)
            ForgetTwins(child.Scenode);
    }
}
