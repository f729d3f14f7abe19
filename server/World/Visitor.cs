using Zproto;

namespace VexorServer.World;

/// <summary>Looks like another player who runs about, for trials with many.</summary>
sealed class Visitor(int number, Place home, Random random) : Wanderer(home, EMoveType.MoveRun, RunSpeed, Range, random)
{
    const int FirstId = 1_000_000;
    const float RunSpeed = 5, Range = 25;

    static readonly string[] names = ["Bruno", "Mira", "Tilda", "Oskar", "Lea", "Janne", "Rosa", "Emil"];

    public override EEntityType Type => EEntityType.EntChar;

    public override long Id => FirstId + number;

    bool IsMan => number % 2 == 0;

    protected override void Describe(AttrCollection attrs) => attrs
        .With(EAttrType.AttrName, names[number % names.Length] + (number < names.Length ? "" : $" {number / names.Length + 1}"))
        .With(EAttrType.AttrLevel, 1).With(EAttrType.AttrGender, (int)(IsMan ? EGender.GenderMale : EGender.GenderFemale))
        .With(EAttrType.AttrFaceData, Looks.FaceOf(number, IsMan)).With(EAttrType.AttrFashionData, Looks.FashionOf(number, IsMan))
        .With(EAttrType.AttrBodySize, (int)EBodySize.BodySizeM);
}
