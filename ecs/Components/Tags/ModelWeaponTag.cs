namespace Orvex.ZGame;

public struct ModelWeaponTag
{
    public bool IsMainWeapon;
}
