namespace Orvex.ZGame;

public interface IClothColors
{
    /// <summary>The colours in which a piece of clothing comes; empty when it has none.</summary>
    ReadOnlySpan<Vector4> GetEquipColorByName(string name);
}
