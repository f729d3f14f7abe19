/*
 * Wraps another texture join and adds the default material properties of each part to its result.
 * Load runs both side by side, Make lets the inner join go first, and Dispose disposes of the
 * inner join as well.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Textures together with what else is known about the looks of their parts.</summary>
sealed class WithDefaults(Join<ModelCombineTexData> textures, IReadOnlyList<(EAttrModelType Type, uint Name)> parts) : Join<ModelCombineTexData>
{
    readonly ZModelMatDefaultPropertyConfig?[] defaults = new ZModelMatDefaultPropertyConfig?[parts.Count];

    public override async VeltTask Load(LoadTurn turn)
    {
        using var loads = new PartLoads(turn);
        // A part without a known material leaves its slot null, and Make passes over it.
        for (var i = 0; i < defaults.Length; i++)
            if (ZModelStringPool.Instance.GetMaterial(parts[i].Name, out var address))
                loads.Add(defaults, i, address, allowFail: false);
        loads.Add(textures.Load(turn));
        await loads.WaitForAll();
    }

    public override ModelCombineTexData? Make()
    {
        if (textures.Make() is not { } made)
            return null;
        for (var i = 0; i < defaults.Length; i++)
            if (defaults[i] is { } known)
                made.ModelMatDefaultPropertyConfig[parts[i].Type] = known;
        // The result holds these now, so Dispose must not release them. If the inner join made
        // nothing, they are still here for it.
        Array.Clear(defaults);
        return made;
    }

    public override void Dispose()
    {
        textures.Dispose();
        PartLoads.Release(defaults);
    }
}
