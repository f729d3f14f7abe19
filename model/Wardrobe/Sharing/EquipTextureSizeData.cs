namespace Orvex.ZGame;

/// <summary>The sides of joined textures: those of bodies, and those of heads and hair.</summary>
public readonly record struct EquipTextureSizeData(int EQUIP_TEX_LEN)
{
    public int HEAD_TEX_LEN => EQUIP_TEX_LEN / 2;
}
