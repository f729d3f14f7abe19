/*
 * Keeps lists of number looks by effect type as plain data, in a dictionary that names
 * HudNumberAttrListStorage as the storage for its list values.
 */
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Numbers as they were stored before <see cref="HudNumberAttrsConfigNew"/>.</summary>
public sealed class HudNumberAttrsConfig : DataAsset
{
    public HudNumberAttfsDictionary Dic = [];
    public Vector2 OverlapCheckSize = new(0.5f, 0.5f), HudNumberSize;
    public Vector4 HudNumberArrowParam;
}

public sealed class HudNumberAttfsDictionary : StoredDictionary<HudNumberEffectType, List<HudNumberAttrs>, HudNumberAttrListStorage>;

public sealed class HudNumberAttrListStorage : ValueStorage<List<HudNumberAttrs>>;
