using Zproto;

namespace VexorServer.World;

/// <summary>Looks like another player who runs about, for trials with many.</summary>
sealed class Visitor(int number, Place home, Random random) : Wanderer(home, EMoveType.MoveRun, RunSpeed, Range, random)
{
    const int FirstId = 1_000_000;
    const float RunSpeed = 5, Range = 25;

    static readonly string[] names = ["Bruno", "Mira", "Tilda", "Oskar", "Lea", "Janne", "Rosa", "Emil"];

    public override EEntityType Type => EEntityType.EntChar;

    public override long Id => CharacterId.Of(FirstId + number);

    EGender Gender => number % 2 == 0 ? EGender.GenderMale : EGender.GenderFemale;

    protected override void Describe(AttrCollection attrs) => attrs
        .With(EAttrType.AttrName, names[number % names.Length] + (number < names.Length ? "" : $" {number / names.Length + 1}"))
        .With(EAttrType.AttrLevel, 1).With(EAttrType.AttrGender, (int)Gender)
        .With(EAttrType.AttrFaceData, Looks.FaceOf(number, Gender)).With(EAttrType.AttrFashionData, Looks.ClothesOf(number, Gender))
        .With(EAttrType.AttrBodySize, (int)EBodySize.BodySizeM);
}
