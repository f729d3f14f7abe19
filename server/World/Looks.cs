/*
 * Derives a face and clothes from a number and a gender, so that nothing has to be stored: the
 * same input gives the same looks again. FaceOf draws from a random sequence seeded with the
 * number, while ClothesOf takes remainders of it and adds headwear to what Outfit puts together.
 */
using Zproto;

namespace VexorServer.World;

/// <summary>Looks of people whom nobody made, by rows of the client's tables.</summary>
static class Looks
{
    /// <summary>
    /// Colour shares from 0 to 1 travel as whole numbers up to this: 0.24 becomes 2400.
    /// </summary>
    const int Whole = 10_000;

    /// <summary>What an outfit consists of. The client's table has a piece of each kind for every build and outfit.</summary>
    static readonly int[] clothes = [702, 711, 703, 712];

    /// <summary>
    /// The digits before the last two are the slot: 71301 goes into 713.
    /// </summary>
    static readonly int[] headwear = [71301, 71401, 71501];
    static readonly int[] hair = [1, 2], pupils = [31, 32, 33], lashes = [35, 36], teeth = [63, 64, 65];
    static readonly (double Hue, double Saturation, double Value)[]
        skins = [(0.07, 0.24, 0.97), (0.06, 0.32, 0.88), (0.06, 0.45, 0.68), (0.05, 0.52, 0.46)],
        hairs = [(0.08, 0.55, 0.4), (0.1, 0.6, 0.85), (0.03, 0.75, 0.6), (0.7, 0.12, 0.25), (0.95, 0.4, 0.85), (0.52, 0.45, 0.7)],
        eyes = [(0.55, 0.6, 0.65), (0.08, 0.7, 0.5), (0.35, 0.5, 0.55), (0.75, 0.45, 0.75)];

    public static FaceData FaceOf(int number, EGender gender)
    {
        var isMan = gender == EGender.GenderMale;
        // Each draw moves the sequence on, so one that is added, dropped or moved changes the
        // later features of existing faces.
        var random = new Random(number);
        // Women's rows follow the three for men: eyebrows 41 to 43 or 44 to 46, eyes 51 to 53 or
        // 54 to 56.
        var first = isMan ? 0 : 3;
        var face = new FaceData();
        var cut = hair[random.Next(hair.Length)];
        if (number % 4 == 3)
        {
            // Put together from a front, a back and locks at the sides.
            cut = 0;
            Add(EFaceDataType.FrontHairId, 3);
            Add(EFaceDataType.BackHairId, 4);
            Add(EFaceDataType.DullHairId, 5);
        }
        Add(EFaceDataType.HairId, cut);
        // Four draws fall on three pupils: 0 and 3 both give the first, which half of the faces
        // get.
        Add(EFaceDataType.PupilId, pupils[random.Next(4) % pupils.Length]);
        Add(EFaceDataType.EyelashId, lashes[isMan ? 0 : random.Next(lashes.Length)]);
        Add(EFaceDataType.FaceShapeId, isMan ? 11 : 12);
        Add(EFaceDataType.EyebrowId, 41 + first + random.Next(3));
        Add(EFaceDataType.EyeId, 51 + first + random.Next(3));
        Add(EFaceDataType.MouthId, isMan ? 61 : 62);
        Add(EFaceDataType.Tooth, teeth[random.Next(teeth.Length)]);
        Add(EFaceDataType.BeardId, isMan && random.Next(3) == 0 ? 66 + random.Next(2) : 0);
        Add(EFaceDataType.LipstickId, !isMan && random.Next(3) == 0 ? 72 : 0);
        // The upper bound is exclusive: -5000 to 4999.
        Add(EFaceDataType.BodyHeight, random.Next(-Whole / 2, Whole / 2));
        Paint(EFaceDataType.SkinColor, skins[random.Next(skins.Length)]);
        var tone = hairs[random.Next(hairs.Length)];
        foreach (var type in (EFaceDataType[])[EFaceDataType.HairColorBase, EFaceDataType.HairOneHighlightsColor, EFaceDataType.HairTwoHighlightsColor, EFaceDataType.BeardColor, EFaceDataType.EyebrowColor])
            Paint(type, tone);
        tone = eyes[random.Next(eyes.Length)];
        // Counts on four successive enum values for each eye; only zone 0 gets the tone, the
        // others zeros.
        foreach (var first0 in (EFaceDataType[])[EFaceDataType.PupilLeftColor0, EFaceDataType.PupilRightColor0])
            for (var zone = 0; zone < 4; zone++)
                Paint(first0 + zone, zone == 0 ? tone : default);
        return face;

        // A type can be added only once, since the map throws on a second; hence the hair id waits
        // until the cut is settled.
        void Add(EFaceDataType type, int value) => face.FaceInfo.Add((int)type, value);

        void Paint(EFaceDataType type, (double Hue, double Saturation, double Value) color) =>
            face.ColorInfo.Add((int)type, new IntVec3 { X = (int)(color.Hue * Whole), Y = (int)(color.Saturation * Whole), Z = (int)(color.Value * Whole) });
    }

    /// <param name="outfit">From 1 on.</param>
    public static FashionData Outfit(EGender gender, int outfit)
    {
        var worn = new FashionData();
        // Kind 702, gender 1 and outfit 2 make 70212, so an outfit has to stay a single digit.
        worn.FashionInfos.AddRange(clothes.Select(kind => new FashionInfo { Slot = kind, FashionId = kind * 100 + (int)gender * 10 + outfit }));
        return worn;
    }

    /// <summary>Some wear something on their heads.</summary>
    public static FashionData ClothesOf(int number, EGender gender)
    {
        // Outfits change every two numbers: 0 and 1 wear the first, 2 and 3 the second.
        var worn = Outfit(gender, 1 + number / 2 % 2);
        // Of five numbers in a row three get headwear and two go bare. A negative number would
        // give a negative index.
        if (number % (headwear.Length + 2) is var thing && thing < headwear.Length)
            worn.FashionInfos.Add(new FashionInfo { Slot = headwear[thing] / 100, FashionId = headwear[thing] });
        return worn;
    }
}
