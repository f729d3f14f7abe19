using System.Diagnostics.CodeAnalysis;

namespace Orvex.ZGame;

// The colours that clothes come in, before anybody dyes them.
partial class ZModelStringPool
{
    const string ColorFile = "bin/model/modelequipcolorconfig";
    const int ColorsOfEach = 5;

    readonly Dictionary<string, (int Colors, int Intensity)> modelEquipColorName2Index_ = [];
    Vector4[] modelEquipColors_ = [];

    /// <summary>The attribute that names the part which another one dyes.</summary>
    public static EAttrModelType ColorTypeToMeshType(EAttrModelType color) => color switch
    {
        EAttrModelType.EModelSuitColor => EAttrModelType.EModelSuit,
        EAttrModelType.EModelHalfSuitColor => EAttrModelType.EModelHalfSuit,
        >= EAttrModelType.EModelClothesColor and <= EAttrModelType.EModelSocksColor => EAttrModelType.EModelClothes + (color - EAttrModelType.EModelClothesColor),
        _ => EAttrModelType.EModelClothes,
    };

    /// <summary>The main colour and the four that can be dyed; empty for what has none.</summary>
    public ReadOnlySpan<Vector4> GetEquipColorByName(string? name) => TryFind(name, out var at) ? modelEquipColors_.AsSpan(at.Colors, ColorsOfEach) : default;

    /// <summary>How much each of the four glows.</summary>
    public Vector4 GetEquipColorIntensityByName(string? name) => TryFind(name, out var at) ? modelEquipColors_[at.Intensity] : Vector4.One;

    bool TryFind(string? name, [NotNullWhen(true)] out (int Colors, int Intensity) at)
    {
        at = default;
        return name != null && modelEquipColorName2Index_.TryGetValue(name, out at);
    }

    void ReadColors(BinaryReader file)
    {
        for (var count = file.ReadInt32(); count > 0; count--)
            modelEquipColorName2Index_[file.ReadString()] = (file.ReadInt32(), file.ReadInt32());
        modelEquipColors_ = ReadArray<Vector4>(file);
    }
}
