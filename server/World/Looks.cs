using Zproto;

namespace VexorServer.World;

/// <summary>Looks of people whom nobody made, by rows of the client's tables.</summary>
static class Looks
{
    const int Whole = 10_000;

    static readonly int[] hair = [1, 2], pupils = [31, 32, 33], lashes = [35, 36], teeth = [63, 64, 65];
    static readonly (double Hue, double Saturation, double Value)[]
        skins = [(0.07, 0.24, 0.97), (0.06, 0.32, 0.88), (0.06, 0.45, 0.68), (0.05, 0.52, 0.46)],
        hairs = [(0.08, 0.55, 0.4), (0.1, 0.6, 0.85), (0.03, 0.75, 0.6), (0.7, 0.12, 0.25), (0.95, 0.4, 0.85), (0.52, 0.45, 0.7)],
        eyes = [(0.55, 0.6, 0.65), (0.08, 0.7, 0.5), (0.35, 0.5, 0.55), (0.75, 0.45, 0.75)];

    public static FaceData FaceOf(int number, bool isMan)
    {
        var random = new Random(number);
        var first = isMan ? 0 : 3;
        var face = new FaceData();
        Add(EFaceDataType.HairId, hair[random.Next(hair.Length)]);
        Add(EFaceDataType.PupilId, pupils[random.Next(4) % pupils.Length]);
        Add(EFaceDataType.EyelashId, lashes[isMan ? 0 : random.Next(lashes.Length)]);
        Add(EFaceDataType.FaceShapeId, isMan ? 11 : 12);
        Add(EFaceDataType.EyebrowId, 41 + first + random.Next(3));
        Add(EFaceDataType.EyeId, 51 + first + random.Next(3));
        Add(EFaceDataType.MouthId, isMan ? 61 : 62);
        Add(EFaceDataType.Tooth, teeth[random.Next(teeth.Length)]);
        Add(EFaceDataType.BeardId, isMan && random.Next(3) == 0 ? 66 + random.Next(2) : 0);
        Add(EFaceDataType.LipstickId, !isMan && random.Next(3) == 0 ? 72 : 0);
        Add(EFaceDataType.BodyHeight, random.Next(-Whole / 2, Whole / 2));
        Paint(EFaceDataType.SkinColor, skins[random.Next(skins.Length)]);
        var tone = hairs[random.Next(hairs.Length)];
        foreach (var type in (EFaceDataType[])[EFaceDataType.HairColorBase, EFaceDataType.HairOneHighlightsColor, EFaceDataType.HairTwoHighlightsColor, EFaceDataType.BeardColor, EFaceDataType.EyebrowColor])
            Paint(type, tone);
        tone = eyes[random.Next(eyes.Length)];
        foreach (var first0 in (EFaceDataType[])[EFaceDataType.PupilLeftColor0, EFaceDataType.PupilRightColor0])
            for (var zone = 0; zone < 4; zone++)
                Paint(first0 + zone, zone == 0 ? tone : default);
        return face;

        void Add(EFaceDataType type, int value) => face.FaceInfo.Add((int)type, value);

        void Paint(EFaceDataType type, (double Hue, double Saturation, double Value) color) =>
            face.ColorInfo.Add((int)type, new IntVec3 { X = (int)(color.Hue * Whole), Y = (int)(color.Saturation * Whole), Z = (int)(color.Value * Whole) });
    }

    /// <summary>Some wear something on their heads.</summary>
    public static FashionData FashionOf(int number, bool isMan)
    {
        var fashion = new FashionData();
        int[] worn = isMan ? [70212, 71112, 70312, 71212] : [70222, 71122, 70322, 71222];
        if (number / 2 % 2 == 1)
            foreach (var id in worn)
                fashion.FashionInfos.Add(new FashionInfo { FashionId = id });
        if (number % 5 is > 1 and var thing)
            fashion.FashionInfos.Add(new FashionInfo { FashionId = thing switch { 2 => 71301, 3 => 71401, _ => 71501 } });
        return fashion;
    }
}
