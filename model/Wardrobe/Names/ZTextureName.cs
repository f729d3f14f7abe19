namespace Orvex.ZGame;

[Serializable]
public sealed class ZTextureName
{
    const int Kinds = 3;

    /// <summary>Those of everybody, and the player's own larger ones.</summary>
    public string[] texture = new string[Kinds], texture_player = new string[Kinds];
}
