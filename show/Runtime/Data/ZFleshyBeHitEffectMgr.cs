/*
 * Indexes the rows of the hit effect table by weapon hit type and flesh type together, so that a
 * blow finds its row in one lookup. Reload builds the index, and InitAsync does no more than call
 * it. TryGetFleshyEffect gets its row through TryGetFleshyConfig.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using Halvor;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How a weapon's blow looks and feels in flesh, stone or wood.</summary>
public sealed class ZFleshyBeHitEffectMgr : ZSingleton<ZFleshyBeHitEffectMgr>, ILifecycle, IInitAsync
{
    readonly Dictionary<(int Weapon, int Flesh), BeHitEffectTableBase> fleshyBeHitDict_ = [];

    public void Init() { }

    public VeltTask InitAsync()
    {
        Reload();
        return VeltTask.Completed;
    }

    public void UnInit() => fleshyBeHitDict_.Clear();

    public void Reload()
    {
        fleshyBeHitDict_.Clear();
        // When two rows have the same pair, TryAdd keeps the one met first.
        foreach (var (_, row) in BeHitEffectTableBase.Rows)
            fleshyBeHitDict_.TryAdd((row.WeaponHitType, row.FleshyType), row);
    }

    public bool TryGetFleshyConfig(int weaponHitType, int fleshyType, [NotNullWhen(true)] out BeHitEffectTableBase? config) => fleshyBeHitDict_.TryGetValue((weaponHitType, fleshyType), out config);

    /// <summary>One of those that fit, by chance.</summary>
    public bool TryGetFleshyEffect(int weaponHitType, int fleshyType, out string effectPath)
    {
        // No row, no array and an empty array all end the same way: an empty path and false.
        var all = TryGetFleshyConfig(weaponHitType, fleshyType, out var row) ? row.EffectArray : null;
        effectPath = all is { Length: > 0 } ? all[EngineRandom.Range(0, all.Length)] : "";
        return all is { Length: > 0 };
    }

    /// <summary>
    /// A flesh type of 1 or more wins; otherwise it is PlayerEnt's weapon hit type, or 0 without a
    /// PlayerEnt.
    /// </summary>
    public int GetHitEffectType(HitData hitData) => hitData.HitFleshyType >= 1 ? hitData.HitFleshyType : ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrLocalType.EWeaponHitType) ?? 0;
}
