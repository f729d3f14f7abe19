/*
 * Records the parent and local placing of a weapon, so that a clip can hang it on another mount
 * and later put it back. Of has to take the record before the first Hang; Hang and PutBack both
 * end in Place, which writes the recorded values.
 */
using VeltEngine;

namespace Magic;

/// <summary>Where a weapon hung before a clip took it.</summary>
public sealed class WeaponCtrlOriginData
{
    public Transform? weaponAttach;
    public Vector3 offset, eulerAngle, scale;
    public bool isSecond;
    public AnimationClip? weaponIdle;

    internal static WeaponCtrlOriginData? Of(Scenode? weapon, bool isSecond = false) => weapon is not null && weapon && weapon.Transform is var place
        ? new() { weaponAttach = place.Parent, offset = place.LocalPosition, eulerAngle = place.LocalEulerAngles, scale = place.LocalScale, isSecond = isSecond }
        : null;

    /// <summary>Keeps how it lay at its mount. Without a mount it stays where it is.</summary>
    internal void Hang(Scenode? weapon, Transform? mount)
    {
        if (mount is not null && mount)
            Place(weapon, mount);
    }

    /// <summary>
    /// If the old mount is gone, the weapon is left without a parent, still with the recorded local
    /// values.
    /// </summary>
    internal void PutBack(Scenode? weapon) => Place(weapon, weaponAttach is not null && weaponAttach ? weaponAttach : null);

    void Place(Scenode? weapon, Transform? parent)
    {
        if (weapon is null || !weapon)
            return;
        var place = weapon.Transform;
        if (place.Parent != parent)
            place.SetParent(parent, false);
        (place.LocalPosition, place.LocalEulerAngles, place.LocalScale) = (offset, eulerAngle, scale);
    }
}
