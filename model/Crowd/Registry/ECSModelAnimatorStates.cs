using System.Runtime.CompilerServices;

namespace Orvex.ZGame;

/// <summary>By hash, what a body can play. States are looked for in the order of the slots.</summary>
[InlineArray(Slots)]
public struct ECSModelAnimatorStates
{
    public const int Slots = 4;

    Hash128 first;

    public bool ContainsState(Hash128 hash) => ((Span<Hash128>)this).Contains(hash);

    /// <param name="reverseAppend">behind all that come in the usual way</param>
    public void AddState(Hash128 hash, bool reverseAppend)
    {
        Span<Hash128> slots = this;
        if (slots.Contains(hash))
            throw new InvalidOperationException($"duplicate add state, hash={hash}");
        var slot = reverseAppend ? slots.LastIndexOf(default(Hash128)) : slots.IndexOf(default(Hash128));
        if (slot < 0)
            throw new InvalidOperationException($"too much state added, currentCount={Slots}");
        slots[slot] = hash;
    }

    public bool RemoveState(Hash128 hash)
    {
        Span<Hash128> slots = this;
        var slot = slots.IndexOf(hash);
        if (slot >= 0)
            slots[slot] = default;
        return slot >= 0;
    }
}
