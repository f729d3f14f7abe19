using Orvex.Utility;
using VeltEngine;

namespace Magic;

/// <summary>Changes the materials of bodies while its clip lasts. All that share one change with it.</summary>
[Serializable]
public abstract class BodyMaterialBehaviour<T> : LastingBehaviour<T> where T : class, new()
{
    private protected const int Body = 1, RightWeapon = 1 << 1, LeftWeapon = 1 << 2, Headwear = 1 << 5;

    Dictionary<Scenode, ChangedBody>? bodies;

    /// <summary>The body; else the one that the track is bound to.</summary>
    [NonSerialized] public Scenode? BindObj;

    private protected virtual Scenode? Target => BindObj && BindObj != null ? BindObj : Binding as Scenode;

    private protected abstract bool IsMeant(Renderer renderer, T data);
    private protected abstract void Write(Material material, T data, float progress);
    private protected abstract void Restore(in MaterialBefore before, T data);

    private protected virtual void Begin(Scenode body, ChangedBody change, T data) { }
    private protected virtual void Move(Scenode body, ChangedBody change, T data) { }
    private protected virtual void End(Scenode body, ChangedBody change) { }

    private protected sealed override void Begin() => bodies = [];

    private protected override void Show(T data, float progress)
    {
        if (Target is { } body && body)
            Change(body, data, progress);
    }

    private protected sealed override void End()
    {
        foreach (var (body, change) in bodies!)
        {
            foreach (var before in change.Materials)
                if (data != null && before.Material)
                    Restore(before, data);
            if (body)
                End(body, change);
        }
        bodies = null;
    }

    private protected void Change(Scenode body, T data, float progress)
    {
        if (!bodies!.TryGetValue(body, out var change))
        {
            bodies.Add(body, change = new() { Position = body.Transform.Position, Materials = [.. FindMaterials(body, data)] });
            Begin(body, change, data);
        }
        Move(body, change, data);
        foreach (var before in change.Materials)
            if (before.Material)
                Write(before.Material, data, progress);
    }

    /// <param name="parts">the bits of those that are meant</param>
    private protected static bool IsPart(Renderer renderer, int parts, bool isHeadwearBody)
    {
        var name = renderer.Scenode.Name;
        var isHeadwear = name.Contains("_headwear_");
        if (isHeadwear && (parts & Headwear) != 0)
            return true;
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

    /// <summary>Without those that the clip has changed already on another body.</summary>
    IEnumerable<MaterialBefore> FindMaterials(Scenode body, T data)
    {
        var renderers = new List<Renderer>();
        body.GetComponentsInChildren(false, renderers);
        return renderers.Where(each => each.Scenode.Layer != ZLayerUtils.LAYER_FX && IsMeant(each, data)).SelectMany(each => each.SharedMaterials).OfType<Material>().Distinct()
            .Where(each => !bodies!.Values.Any(other => other.Materials.Any(before => before.Material == each)))
            .Select(each => new MaterialBefore(each, each.GetVector(ZShaderParam.Base_Color[0]), each.GetColor(ZShaderParam.EmissionColor), each.GetTexture(ZShaderParam.MatCap)));
    }
}
