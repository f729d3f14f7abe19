namespace Orvex.ZGame;

[Serializable]
public sealed class ZModelName
{
    const int Levels = 6;

    /// <summary>The mesh of each level of detail, and the bones that move it.</summary>
    public string[] lod = new string[Levels], lod_bones = new string[Levels];
    public string mat = "";

    /// <summary>The forms that hair takes below hats.</summary>
    public string key_hair_a = "", key_hair_b = "", key_hair_c = "";
}
