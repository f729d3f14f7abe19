using Orvex.Utility;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

/// <summary>Changes the materials of a body while its clip lasts. All bodies that share one change with it.</summary>
[Serializable]
public abstract class BodyMaterialBehaviour : PlayableBehaviourEx
{
    private protected const int Body = 1, RightWeapon = 1 << 1, LeftWeapon = 1 << 2, Headwear = 1 << 5;

    Before[] materials = [];

    /// <summary>The body; else the one that the track is bound to.</summary>
    [NonSerialized] public Scenode? BindObj;

    private protected Scenode? Target => BindObj && BindObj != null ? BindObj : director && track ? director!.GetBinding(track!) as Scenode : null;

    /// <summary>False without settings.</summary>
    private protected abstract bool IsReady { get; }

    private protected abstract bool IsMeant(Renderer renderer);
    private protected abstract void Write(Material material, float progress);
    private protected abstract void Restore(in Before before);

    private protected virtual void Begin(Scenode body) { }
    private protected virtual void Move(Scenode body) { }
    private protected virtual void End() { }

    protected sealed override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        if (!IsReady || Target is not { } body || !body)
            return;
        var renderers = new List<Renderer>();
        body.GetComponentsInChildren(false, renderers);
        materials = [.. renderers.Where(each => each.Scenode.Layer != ZLayerUtils.LAYER_FX && IsMeant(each)).SelectMany(each => each.SharedMaterials)
            .OfType<Material>().Distinct().Select(each => new Before(each, each.GetVector(ZShaderParam.Base_Color[0]), each.GetTexture(ZShaderParam.MatCap)))];
        Begin(body);
        Update(0);
    }

    protected sealed override void PrepareFrameCallback(Playable p, FrameInfo f)
    {
        if (IsReady && !float.IsNaN(progress))
            Update(progress);
    }

    protected sealed override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        foreach (var before in materials)
            if (IsReady && before.Material)
                Restore(before);
        materials = [];
        End();
    }

    public override void Release()
    {
        (materials, BindObj) = ([], null);
        base.Release();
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

    void Update(float progress)
    {
        if (materials.Length == 0 || Target is not { } body || !body)
            return;
        Move(body);
        foreach (var before in materials)
            if (before.Material)
                Write(before.Material, progress);
    }

    /// <summary>What a material had when the clip began, and no default tells.</summary>
    private protected readonly record struct Before(Material Material, Vector4 BaseColor, Texture? MatCap);
}
