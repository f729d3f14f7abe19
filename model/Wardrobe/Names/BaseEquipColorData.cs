namespace Orvex.ZGame;

[Serializable]
public sealed class BaseEquipColorData
{
    const int Colors = 5;

    /// <summary>The main colour and the four that can be dyed.</summary>
    public Vector4[] BaseColor = new Vector4[Colors];

    /// <summary>How much each of the four glows.</summary>
    public Vector4 Intensity;
}
