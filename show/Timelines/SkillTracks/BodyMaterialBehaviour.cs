/*
 * Finds the materials of a body, changes them at each moment of a clip and puts them back at its
 * end. Begin opens an empty table of bodies; Show lets the subclass Fill its values, then Change
 * finds the materials and calls Write on each. End calls Reset and then Restore for every material
 * noted. Subclasses choose the renderers through IsMeant, and may reach further bodies by calling
 * Change themselves. The table exists only between Begin and End.
 */
using Orvex.Utility;
using VeltEngine;

namespace Magic;

/// <summary>Changes the materials of bodies while its clip lasts. All that share one change with it.</summary>
[Serializable]
public abstract class BodyMaterialBehaviour<T> : LastingBehaviour<T> where T : class, new()
{
    /// <summary>
    /// Bits of the parts argument of IsPart, so 3 means the body and the right weapon.
    /// </summary>
    private protected const int Body = 1, RightWeapon = 1 << 1, LeftWeapon = 1 << 2, Headwear = 1 << 5;

    /// <summary>
    /// Shared by all clips of one T and filled anew by FindMaterials, so IsMeant must not lead back
    /// there while the list is being walked.
    /// </summary>
    static readonly List<Renderer> renderers = [];

    Dictionary<Scenode, ChangedBody>? bodies;

    /// <summary>The body; else the one that the track is bound to.</summary>
    [NonSerialized] public Scenode? BindObj;

    private protected virtual Scenode? Target => BindObj && BindObj != null ? BindObj : Binding as Scenode;

    /// <summary>Writes down what becomes of the materials at a moment of the clip.</summary>
    private protected abstract void Fill(T data, float progress);

    /// <summary>Writes down what they are without it.</summary>
    private protected abstract void Reset(T data);

    private protected abstract bool IsMeant(Renderer renderer);
    private protected abstract void Write(Material material);

    /// <summary>
    /// Writes the values that Reset has just noted; override it to put back what each material had
    /// before.
    /// </summary>
    private protected virtual void Restore(in MaterialBefore before) => Write(before.Material);

    private protected virtual void Begin(Scenode body, ChangedBody changed) { }
    private protected virtual void Move(Scenode body, ChangedBody changed) { }
    private protected virtual void End(Scenode body, ChangedBody changed) { }

    private protected sealed override void Begin() => bodies = [];

    private protected sealed override void Show(T data, float progress)
    {
        // Comes first, because IsMeant and Write may read what it notes.
        Fill(data, progress);
        if (Target is { } body && body)
            Change(body);
        else
            Tell();
    }

    /// <summary>Without a body of its own.</summary>
    private protected virtual void Tell() { }

    private protected sealed override void End()
    {
        // Must come before the loop, as Restore by default writes what Reset notes. Without data
        // neither happens, though the bodies still get their End.
        if (data != null)
            Reset(data);
        foreach (var (body, change) in bodies!)
        {
            // A material may have been destroyed while the clip ran, hence the check.
            foreach (var before in change.Materials)
                if (data != null && before.Material)
                    Restore(before);
            if (body)
                End(body, change);
        }
        bodies = null;
    }

    /// <summary>
    /// Needs the table that Begin makes. A body's first call notes its position and materials
    /// before its Begin runs; later calls only look for new parts.
    /// </summary>
    private protected void Change(Scenode body)
    {
        if (!bodies!.TryGetValue(body, out var change))
        {
            bodies.Add(body, change = new() { Position = body.Transform.Position });
            FindMaterials(body, change);
            Begin(body, change);
        }
        else
            FindMaterials(body, change);
        // Runs before the writing, so what a subclass alters here still reaches the materials in
        // the same frame.
        Move(body, change);
        foreach (var before in change.Materials)
            if (before.Material)
                Write(before.Material);
    }

    /// <param name="parts">the bits of those that are meant</param>
    private protected static bool IsPart(Renderer renderer, int parts, bool isHeadwearBody)
    {
        // The name decides. With parts 3, a "_wp_" renderer counts only under a parent whose name
        // has "_r_"; one under "_l_" needs bit 4.
        var name = renderer.Scenode.Name;
        var isHeadwear = name.Contains("_headwear_");
        if (isHeadwear && (parts & Headwear) != 0)
            return true;
        // Headwear without its own bit counts as body only if isHeadwearBody says so.
        if (!name.Contains("_wp_"))
            return (parts & Body) != 0 && (isHeadwearBody || !isHeadwear);
        var hand = renderer.Transform.Parent is { } parent && parent ? parent.Scenode.Name : "";
        return (parts & RightWeapon) != 0 && hand.Contains("_r_") || (parts & LeftWeapon) != 0 && hand.Contains("_l_");
    }

    private protected static void Switch(Material material, string keyword, bool isOn)
    {
        if (isOn)
            material.EnableKeyword(keyword);
        else
            material.DisableKeyword(keyword);
    }

    /// <summary>Also those of parts that appear while the clip lasts, but none that it has changed already.</summary>
    void FindMaterials(Scenode body, ChangedBody change)
    {
        body.GetComponentsInChildren(false, renderers);
        // A hash over the renderers in their order. While it stays the same the search below is
        // skipped, which spares reading every material each frame.
        var look = 1;
        foreach (var each in renderers)
            look = look * 31 + each.GetHashCode();
        // Once Worn is set no more materials are gathered. Each one found is stored with its
        // colours and texture of that moment, before the first Write touches it.
        if (look != change.Look && change.Worn == null)
            foreach (var each in renderers)
                if (each.Scenode.Layer != ZLayerUtils.LAYER_FX && IsMeant(each))
                    foreach (var material in each.SharedMaterials)
                        if (material && !IsChanged(material!))
                            change.Materials.Add(new(material!, material!.GetVector(ZShaderParam.Base_Color[0]), material.GetColor(ZShaderParam.EmissionColor), material.GetTexture(ZShaderParam.MatCap)));
        change.Look = look;
        // Lets go of the renderers, which the static list would otherwise keep alive.
        renderers.Clear();
    }

    /// <summary>
    /// Looks through all bodies, not just this one, because they can share a material; noting it
    /// twice would store changed values as the earlier ones.
    /// </summary>
    bool IsChanged(Material material)
    {
        foreach (var body in bodies!.Values)
            foreach (var before in body.Materials)
                if (before.Material == material)
                    return true;
        return false;
    }
}
