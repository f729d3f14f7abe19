/*
 * Keeps the attributes whose value is mixed from several contributions, each in a slot with a
 * weight, apart from the ordinary ones. Items are made at the first write or when BindAttrWatcher
 * finds no ordinary attribute, and stay in the dictionary over resets. Changes go through
 * Announce, so watchers hear of them only after SetChangeMark.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using Zproto;

namespace Orvex.ZGame;

public sealed partial class ZAttrCollection
{
    /// <summary>Null for most owners.</summary>
    Dictionary<uint, IMixAttr>? mixItemDict_;

    /// <summary>Writes one contribution to a mixed attribute.</summary>
    /// <param name="index">-1 takes the first free slot</param>
    /// <param name="isReplaceAttr">puts the mixed value into the ordinary attribute of the same index, too</param>
    /// <returns>the slot that holds the contribution; -1 if nothing was written</returns>
    public int SetMixAttr<T>(uint attrIndex, T value, int index, int weight, bool ignoreCompare = false, bool isReplaceAttr = false) where T : struct
    {
        if (!TryGetOrCreateMix(attrIndex, out var held))
        {
            ZDebug.LogError("mixAttr type err, type={0}, attrIndex={1}", typeof(T).Name, attrIndex);
            return -1;
        }
        if (held is not ZMixAttr<T> mix)
            return -1;
        var slot = -1;
        // Skips a write that would leave the slot's value as it is, and then returns -1. Weight is
        // not compared: if slot 2 holds 5, writing 5 there with another weight needs
        // ignoreCompare. Index 0 is written in any case.
        if (index == 0 || ignoreCompare || !mix.TryGetValue(index, out var current) || !EqualityComparer<T>.Default.Equals(current, value))
        {
            slot = mix.SetValue(value, index, weight);
            Announce((WatchedAttr)mix);
        }
        // Runs even if the slot was not written; SetAttr makes its own comparison with the mixed
        // value.
        if (isReplaceAttr)
            SetAttr(attrIndex, mix.Value);
        return slot;
    }

    public T GetMixAttr<T>(uint attrIndex) where T : struct
    {
        TryGetMixAttr<T>(attrIndex, out var value);
        return value;
    }

    /// <returns>false while nobody contributes</returns>
    public bool TryGetMixAttr<T>(uint attrIndex, out T value) where T : struct
    {
        value = default;
        if (!TryGetMix(attrIndex, out var held))
            return false;
        // An item of another type or without contributions is logged, while an attribute without
        // an item is a plain false.
        if (held is not ZMixAttr<T> { Count: > 0 } mix)
        {
            LogMixError(attrIndex);
            return false;
        }
        value = mix.Value;
        return true;
    }

    public void RemoveMixAttr(uint attrIndex, int index)
    {
        if (!TryGetMix(attrIndex, out var mix))
            LogMixError(attrIndex);
        else if (mix.Remove(index))
            Announce((WatchedAttr)mix);
    }

    /// <summary>Drops all contributions.</summary>
    public void ResetMixAttr(uint attrIndex)
    {
        if (!TryGetMix(attrIndex, out var mix))
        {
            LogMixError(attrIndex);
            return;
        }
        // The reset itself tells nobody; Announce does so next, even if there was nothing to drop.
        mix.ResetValue(false);
        Announce((WatchedAttr)mix);
    }

    bool TryGetOrCreateMix(uint attrIndex, [NotNullWhen(true)] out IMixAttr? mix)
    {
        if (TryGetMix(attrIndex, out mix))
            return true;
        // Null means that no mixed item can be made for the index, and nothing is stored.
        mix = ZMixAttrCreator.CreateItem(attrIndex);
        if (mix != null)
            (mixItemDict_ ??= []).Add(attrIndex, mix);
        return mix != null;
    }

    bool TryGetMix(uint attrIndex, [NotNullWhen(true)] out IMixAttr? mix)
    {
        mix = mixItemDict_?.GetValueOrDefault(attrIndex);
        return mix != null;
    }

    static void LogMixError(uint attrIndex) => ZDebug.LogError("mixArr type err, enum=" + ZAttrCreator.NameOf(attrIndex));
}
