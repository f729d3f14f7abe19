namespace Orvex.ZGame;

/// <summary>Who struck whom, for scripts.</summary>
public struct DamageDataToLua()
{
    public static readonly DamageDataToLua DamageData = new();

    public long attUuid = 0;
    public long byAttUuid = 0;

    /// <summary>Part of the body; 0 for all of it.</summary>
    public long patrUuid = 0;
    public DamageWeaponData weapon = new();
}
