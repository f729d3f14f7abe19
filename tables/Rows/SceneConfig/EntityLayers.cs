/*
 * Sorts entity configurations into one dictionary per visual layer, plus one for those that ignore
 * layers, which TryGet searches first. Add fills them. After Return has given the rented
 * dictionaries back, the object must not be used.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz.Pool.Collections;

namespace Orvex;

/// <summary>Views of one scene by the visual layer that shows them. They belong to <see cref="SceneEntities"/>.</summary>
sealed class EntityLayers
{
    public ZDictionary<int, ZDictionary<long, IEntityConfig>> ByLayer = ZDictionary<int, ZDictionary<long, IEntityConfig>>.Rent(8, true);

    /// <summary>Those that every layer shows.</summary>
    public ZDictionary<long, IEntityConfig> IgnoringLayers = ZDictionary<long, IEntityConfig>.Rent();

    public void Add(long uuid, IEntityConfig config)
    {
        var views = IgnoringLayers;
        // For a configuration that ignores layers the lookup is skipped and views stays as set;
        // otherwise a layer's dictionary is rented when its first entry comes.
        if (!config.IgnoreVisualLayer && !ByLayer.TryGetValue(config.VisualLayer, out views))
            ByLayer.Add(config.VisualLayer, views = ZDictionary<long, IEntityConfig>.Rent());
        views.Add(uuid, config);
    }

    public bool TryGet(int layer, long uuid, [MaybeNullWhen(false)] out IEntityConfig config) =>
        IgnoringLayers.TryGetValue(uuid, out config) || ByLayer.TryGetValue(layer, out var views) && views.TryGetValue(uuid, out config);

    public void Return()
    {
        ZDictionary.Return(ref ByLayer!);
        ZDictionary.Return(ref IgnoringLayers!);
    }
}
