/*
 * Holds the nodes of both weapons; SetWeapon only replaces a reference, so a node that is no
 * longer wanted has to go through Destroy before another takes its place.
 */
using VeltEngine;

namespace Magic;

/// <summary>What somebody has in his hands while a skill is tried.</summary>
public sealed class Weapon
{
    public Scenode? weaponGo, secondWeaponGo;

    public void SetWeapon(Scenode? go, bool isSecondWeapon)
    {
        if (isSecondWeapon)
            secondWeaponGo = go;
        else
            weaponGo = go;
    }

    public void Destroy(bool isWeapon, bool isSecondWeapon)
    {
        if (isWeapon && weaponGo)
            VeltObject.DestroyImmediate(weaponGo!);
        if (isSecondWeapon && secondWeaponGo)
            VeltObject.DestroyImmediate(secondWeaponGo!);
    }
}
