using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Parts of an effect that show with the player's own only.</summary>
public sealed class EffectBinder_PlayerOnly : VeltBehaviour
{
    public Transform?[] playerOnlys = new Transform?[5];

    public bool IsPlayerOnly(Transform part, int index) => (uint)index < playerOnlys.Length && ReferenceEquals(playerOnlys[index], part);

    /// <summary>The part, or something that it belongs to, is listed.</summary>
    public bool Holds(Transform part)
    {
        for (Transform? at = part; at is not null && !ReferenceEquals(at, Transform); at = at.Parent)
            if (Array.IndexOf(playerOnlys, at) >= 0)
                return true;
        return false;
    }
}
