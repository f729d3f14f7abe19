/*
 * Lends out lists of transforms and takes them back into one of two stacks, chosen by type. Rent
 * reuses a returned list or makes a new one; ReleaseAll lets go of the waiting ones, not of those
 * still rented.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Bones of a chain, in a list that others use again.</summary>
public sealed class DynamicBoneTransArry
{
    /// <summary>
    /// Starting capacities, not limits: a longer chain makes the list grow.
    /// </summary>
    const int MAX_PAIRTICLE = 500, MAX_HEAD = 50;

    static readonly Stack<DynamicBoneTransArry> poolParticleInfo_ = [], poolHeadInfo_ = [];

    DynamicBoneTransArry(EDynamicBoneTransArryType type) => (Type, TransAcessArry) = (type, new(type == EDynamicBoneTransArryType.EHeadInfo ? MAX_HEAD : MAX_PAIRTICLE));

    public EDynamicBoneTransArryType Type { get; }
    public List<Transform?> TransAcessArry { get; }
    public int Length => TransAcessArry.Count;

    public static DynamicBoneTransArry Rent(EDynamicBoneTransArryType type) => PoolOf(type).TryPop(out var array) ? array : new(type);

    public static void Return(ref DynamicBoneTransArry? array)
    {
        if (array == null)
            return;
        // Cleared before it is pushed, so the next renter starts with an empty list and the pool
        // holds on to no bones.
        array.TransAcessArry.Clear();
        PoolOf(array.Type).Push(array);
        array = null;
    }

    public static void ReleaseAll()
    {
        poolParticleInfo_.Clear();
        poolHeadInfo_.Clear();
    }

    static Stack<DynamicBoneTransArry> PoolOf(EDynamicBoneTransArryType type) => type == EDynamicBoneTransArryType.EHeadInfo ? poolHeadInfo_ : poolParticleInfo_;
}
