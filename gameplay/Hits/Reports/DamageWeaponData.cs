/*
 * Nests one blow under a weapon id; new() runs the blow's own initialisers, so its count starts at
 * 1.
 */
namespace Orvex.ZGame;

public struct DamageWeaponData()
{
    public long weaponUuid = 0;
    public DamageSkillData dmgSkill = new();
}
