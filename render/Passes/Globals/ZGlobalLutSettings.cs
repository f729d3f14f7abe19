namespace Halvor.Rendering;

/// <summary>Tables that give each colour of a character the one that it has in the shade.</summary>
[Serializable]
public sealed class ZGlobalLutSettings
{
    public Vector2 lutSize = new(512, 16);
    public Texture2D? lutOutfitAndSkin, lutHair, lutMonster;
    /// <summary>What the tables are made from.</summary>
    public AutoShadowColorParameters? OutfitShadowColorParameters, SkinShadowColorParameters, HairShadowColorParameters, MonsterShadowColorParameters;
    public bool AutoShadowColorEditor;
}
